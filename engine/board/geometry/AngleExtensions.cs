namespace Engine.Board.Geometry;

/// <summary>Whole degrees. A normalised angle lies between 0 and 359.</summary>
public static class AngleExtensions
{
    /// <summary>The range is read from the smaller to the larger angle: it never wraps through 0.</summary>
    public static bool IsWithinRange(this int angle, int angle1, int angle2)
    {
        var (a, from, to) = (angle.NormalizeAngle(), angle1.NormalizeAngle(), angle2.NormalizeAngle());
        return Math.Min(from, to) <= a && a <= Math.Max(from, to);
    }

    public static int GetClosestAngle(this int currentAngle, int angle1, int angle2)
    {
        var (current, first, second) = (currentAngle.NormalizeAngle(), angle1.NormalizeAngle(), angle2.NormalizeAngle());
        return Math.Abs(current.GetAngleDifference(first)) < Math.Abs(current.GetAngleDifference(second)) ? first : second;
    }

    /// <summary>The opposite direction.</summary>
    public static float MirrorAngle(this float angle)
    {
        var mirrored = (angle + 180) % 360;
        return mirrored < 0 ? mirrored + 360 : mirrored;
    }

    public static int NormalizeAngle(this int angle)
    {
        var rest = angle % 360;
        return rest < 0 ? rest + 360 : rest;
    }

    /// <summary>The shorter way from one angle to the other: between -180 and 180.</summary>
    public static int GetAngleDifference(this int angleA, int angleB) => (angleB - angleA) switch
    {
        > 180 and var difference => difference - 360,
        < -180 and var difference => difference + 360,
        var difference => difference,
    };
}
