/*
 * Compares floats with room for rounding errors, and moves them towards a target or from one range
 * to another. The strict comparisons ask for a gap larger than the tolerance, while the "or equal"
 * forms also accept what EqualsWithTolerance takes as the same. Tolerances are absolute, so with
 * very large values, whose neighbours lie further apart than that, they stop making a difference.
 */
namespace Client.Core.Tools;

public static class FloatExtensions
{
    public const float SmallTolerance = 0.0001f;
    public const float MediumTolerance = 0.001f;
    public const float BigTolerance = 0.01f;

    /// <summary>A difference of the tolerance itself is one.</summary>
    public static bool EqualsWithTolerance(this float value, float other, float tolerance = SmallTolerance) =>
        Math.Abs(value - other) < tolerance;

    /// <summary>
    /// With the default tolerance 1 is less than 1.001, but not less than 1.00005.
    /// </summary>
    public static bool IsLessThan(this float value, float other, float tolerance = SmallTolerance) => value + tolerance < other;

    /// <summary>
    /// A value slightly above the other still passes: 1.00005 counts as less than or equal to 1.
    /// </summary>
    public static bool IsLessOrEqualThan(this float value, float other, float tolerance = SmallTolerance) =>
        other > value + tolerance || value.EqualsWithTolerance(other, tolerance);

    public static bool IsGreaterThan(this float value, float other, float tolerance = SmallTolerance) => other < value - tolerance;

    public static bool IsGreaterOrEqualThan(this float value, float other, float tolerance = SmallTolerance) =>
        other < value - tolerance || value.EqualsWithTolerance(other, tolerance);

    public static float Abs(this float value) => Math.Abs(value);

    /// <summary>One step closer to the target, and not beyond it.</summary>
    public static float MoveTowards(this float value, float target, float step) =>
        Math.Abs(target - value) <= step ? target : value + MathF.CopySign(step, target - value);

    /// <summary>Moves a value from one range to another, also beyond its ends.</summary>
    public static float Map(this float value, float fromMin, float fromMax, float toMin, float toMax) =>
        ((value - fromMin) / (fromMax - fromMin) * (toMax - toMin)) + toMin;
}
