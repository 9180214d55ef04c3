namespace Engine.Board.Geometry;

public static class MathFExtensions
{
    public static float Clamp(this float value, float min, float max) => MathF.Max(min, MathF.Min(max, value));

    /// <summary>The nearer of two bounds; the middle belongs to the upper one.</summary>
    public static float StickTo(this float value, float min, float max) => value - min < max - value ? min : max;
}
