namespace Client.Core.Tools;

public static class FloatExtensions
{
    public const float SmallTolerance = 0.0001f;
    public const float MediumTolerance = 0.001f;

    /// <summary>A difference of the tolerance itself is one.</summary>
    public static bool EqualsWithTolerance(this float value, float other, float tolerance = SmallTolerance) =>
        Math.Abs(value - other) < tolerance;

    /// <summary>Moves a value from one range to another, also beyond its ends.</summary>
    public static float Map(this float value, float fromMin, float fromMax, float toMin, float toMax) =>
        ((value - fromMin) / (fromMax - fromMin) * (toMax - toMin)) + toMin;
}
