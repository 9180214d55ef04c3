namespace Engine.Board.Geometry;

public static class MathFExtensions
{
    /// <summary>The bounds belong to it.</summary>
    public static bool IsBetween(this float value, float min, float max) => min <= value && value <= max;

    public static bool Approximately(this float value, float target, float tolerance = 0.001f) =>
        MathF.Abs(value - target) < tolerance;

    public static float Clamp(this float value, float min, float max) => MathF.Max(min, MathF.Min(max, value));

    /// <summary>The nearer of two bounds; the middle belongs to the upper one.</summary>
    public static float StickTo(this float value, float min, float max) => value - min < max - value ? min : max;
}
