namespace Scene.Animation;

/// <summary>A moment of a clip: what a figure shows.</summary>
public readonly record struct ClipPose(string? Clip, float Time, bool Loops);
