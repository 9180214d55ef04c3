namespace Engine.Board.Geometry;

/// <summary>The directions of the board. Rows are counted downwards.</summary>
public static class Vector2Constants
{
    public static readonly Vector2 Left = new(-1, 0);
    public static readonly Vector2 Right = new(1, 0);
    public static readonly Vector2 Up = new(0, -1);
    public static readonly Vector2 Down = new(0, 1);
}

/// <summary>
/// How the board is measured. Every decision of the engine rests on these few functions, so that their rounding is part of the rules:
/// a match can only be replayed when they give the same numbers to the last bit.
/// </summary>
/// <remarks>
/// There are two systems of angles. World angles are whole degrees, 0 up the board and growing clockwise. Cartesian angles are fractions,
/// 0 to the right; <see cref="ToBoardCartesianAngle"/> turns them upwards, <see cref="LookAtCartesianAngle"/> downwards.
/// </remarks>
public static class Vector2Extensions
{
    private const float Pi = 3.1415927f;
    private const float DegreesPerRadian = 57.2957763671875f;

    private static readonly DistanceCache Distances = new(precision: 1);

    public static void InitBoardDistanceCache(SizeData size) => Distances.Init(size);

    /// <summary>The distance in tiles. Each difference is first rounded to a tenth, halves to the even digit.</summary>
    public static float DistanceTo(this Vector2 cords, Vector2 target) => Distances.GetDistance(cords, target);

    /// <summary>The element nearest to the target, the earlier one on ties; the target itself when there is none.</summary>
    public static Vector2 ClosestTo(this List<Vector2> cords, Vector2 target)
    {
        var closest = target;
        var shortest = float.PositiveInfinity;
        foreach (var candidate in cords)
        {
            var distance = candidate.DistanceTo(target);
            if (distance < shortest)
            {
                (closest, shortest) = (candidate, distance);
            }
        }

        return closest;
    }

    public static Vector2 ClosestToLinePath(this Vector2 cords, Vector2 lineFrom, Vector2 lineTo) =>
        LinePathData.GetLinePath(lineFrom, lineTo).ClosestTo(cords);

    public static Vector2 Normalize(this Vector2 vector, float length) =>
        vector == Vector2.Zero ? vector : vector * (1 / MathF.Sqrt((vector.X * vector.X) + (vector.Y * vector.Y))) * length;

    public static Vector2 LookAtCartesianAngle(int angleDegrees)
    {
        var radians = angleDegrees * Pi / 180;
        return new Vector2(MathF.Cos(radians), MathF.Sin(radians));
    }

    public static Vector2 LookAtWorldAngle(int angleDegrees) => LookAtCartesianAngle(angleDegrees - 90);

    /// <summary>The direction of a world angle for whoever counts rows upwards.</summary>
    public static Vector2 EulerAngleToVector2(int angleInDegrees)
    {
        var radians = (450 - angleInDegrees) % 360 * Pi / 180;
        return new Vector2((float)Math.Cos(radians), (float)Math.Sin(radians));
    }

    public static float ToBoardCartesianAngle(this Vector2 diff) => (float)Math.Atan2(-diff.Y, diff.X) * DegreesPerRadian;

    public static int ToWorldAngle(this Vector2 diff) => (int)((90 - diff.ToBoardCartesianAngle() + 360) % 360);

    public static int AngleTo(this Vector2 from, Vector2 to) => (to - from).ToWorldAngle();

    /// <summary>The nearest tile; a half goes to the even neighbour.</summary>
    public static Vector2 Round(this Vector2 vector) => new(RoundToWhole(vector.X), RoundToWhole(vector.Y));

    public static Vector2 Floor(this Vector2 vector) => new(MathF.Floor(vector.X), MathF.Floor(vector.Y));

    public static Vector2 Ceil(this Vector2 vector) => new(MathF.Ceiling(vector.X), MathF.Ceiling(vector.Y));

    public static Vector2 Clamp(this Vector2 vector, Configs.AreaData area) =>
        new(vector.X.Clamp(area.From.X, area.To.X), vector.Y.Clamp(area.From.Y, area.To.Y));

    /// <summary>Where two endless lines cross. Parallel lines have no such point: then the most central of the four given ones.</summary>
    public static Vector2 FindIntersection(Vector2 l1P1, Vector2 l1P2, Vector2 l2P1, Vector2 l2P2)
    {
        var (a1, b1) = (l1P2.Y - l1P1.Y, l1P1.X - l1P2.X);
        var c1 = (l1P1.X * a1) + (l1P1.Y * b1);
        var (a2, b2) = (l2P2.Y - l2P1.Y, l2P1.X - l2P2.X);
        var c2 = (l2P1.X * a2) + (l2P1.Y * b2);
        var determinant = (a1 * b2) - (b1 * a2);

        return determinant == 0
            ? ChooseAverage([l1P1, l1P2, l2P1, l2P2])
            : new Vector2(((b2 * c1) - (b1 * c2)) / determinant, ((a1 * c2) - (a2 * c1)) / determinant);
    }

    /// <summary>The element nearest to the mean of all, the earlier one on ties.</summary>
    public static Vector2 ChooseAverage(this List<Vector2> vectors)
    {
        if (vectors is not { Count: > 0 })
        {
            throw new ArgumentException("The list of vectors cannot be null or empty.");
        }

        var mean = new Vector2((float)vectors.Average(v => (double)v.X), (float)vectors.Average(v => (double)v.Y));
        return vectors.MinBy(v => MathF.Sqrt(((v.X - mean.X) * (v.X - mean.X)) + ((v.Y - mean.Y) * (v.Y - mean.Y))));
    }

    private static float RoundToWhole(float value)
    {
        var whole = MathF.Truncate(value);
        if (whole == value)
        {
            return value;
        }

        if (MathF.Abs(value - whole) == 0.5f)
        {
            return whole % 2 == 0 ? whole : whole + MathF.Sign(value);
        }

        return value > 0 ? MathF.Floor(value + 0.5f) : MathF.Ceiling(value - 0.5f);
    }
}
