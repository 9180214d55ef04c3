namespace Scene.Widgets;

/// <summary>How a pressable part is painted: its face, the edge below it, and what stands on it.</summary>
public sealed record Look(Paint Face, Color Lip, Color Text, Color? Outline = null);
