namespace Client.Ui.Effects;

/// <param name="VFXId">The key of the effects that are to end.</param>
public sealed record StopVFXEvent(string VFXId);

/// <summary>All effects go at once.</summary>
public sealed record EndAllVFX;
