using System.Numerics;

namespace Client.Core.Tools;

/// <summary>The pitch lies in x and z, the engine's board in x and y.</summary>
public static class VectorExtensions
{
    private const float SmallestLength = 0.00001f;

    public static Vector2 ConvertXZToVector2(this Vector3 vector) => new(vector.X, vector.Z);

    public static Vector3 ConvertVec2ToXZ(this Vector2 vector) => new(vector.X, 0f, vector.Y);

    public static Vector3 FlattenY(this Vector3 vector) => vector with { Y = 0f };

    /// <summary>Along the ground, however high the two are.</summary>
    public static float GroundDistanceTo(this Vector3 from, Vector3 to) => Vector3.Distance(from.FlattenY(), to.FlattenY());

    /// <summary>Of length 1, or zero for a vector that leads nowhere.</summary>
    public static Vector3 NormalizeOrZero(this Vector3 vector) =>
        vector.Length() > SmallestLength ? Vector3.Normalize(vector) : Vector3.Zero;

    /// <inheritdoc cref="NormalizeOrZero(Vector3)"/>
    public static Vector2 NormalizeOrZero(this Vector2 vector) =>
        vector.Length() > SmallestLength ? Vector2.Normalize(vector) : Vector2.Zero;

    public static Vector3 ToVector3(this Vector2 vector) => new(vector, 0f);

    /// <summary>The place on the ground.</summary>
    public static Vector2 ToVector2(this Vector3 vector) => vector.ConvertXZToVector2();

    public static float SqrDistance(this Vector2 vector, Vector2 other) => Vector2.DistanceSquared(vector, other);

    public static Vector2 SetX(this Vector2 vector, float value) => vector with { X = value };

    public static Vector2 SetY(this Vector2 vector, float value) => vector with { Y = value };

    public static Vector3 SetX(this Vector3 vector, float value) => vector with { X = value };

    public static Vector3 SetY(this Vector3 vector, float value) => vector with { Y = value };

    public static Vector3 SetZ(this Vector3 vector, float value) => vector with { Z = value };

    public static Vector2 AddX(this Vector2 vector, float delta) => vector with { X = vector.X + delta };

    public static Vector2 AddY(this Vector2 vector, float delta) => vector with { Y = vector.Y + delta };

    public static Vector3 AddX(this Vector3 vector, float delta) => vector with { X = vector.X + delta };

    public static Vector3 AddY(this Vector3 vector, float delta) => vector with { Y = vector.Y + delta };

    public static Vector3 AddZ(this Vector3 vector, float delta) => vector with { Z = vector.Z + delta };

    public static Vector3 AddAll(this Vector3 vector, float delta) => vector + new Vector3(delta);

    public static bool EqualsWithTolerance(this Vector2 vector, Vector2 other, float tolerance = FloatExtensions.SmallTolerance) =>
        vector.X.EqualsWithTolerance(other.X, tolerance) && vector.Y.EqualsWithTolerance(other.Y, tolerance);

    public static bool EqualsWithTolerance(this Vector3 vector, Vector3 other, float tolerance = FloatExtensions.SmallTolerance) =>
        vector.X.EqualsWithTolerance(other.X, tolerance)
        && vector.Y.EqualsWithTolerance(other.Y, tolerance)
        && vector.Z.EqualsWithTolerance(other.Z, tolerance);

    /// <summary>Whether a value lies in the range from x to y, its ends included.</summary>
    public static bool Contains(this Vector2 range, float value) => range.X <= value && value <= range.Y;

    /// <summary>The tile for the engine, which counts in fractions of one.</summary>
    public static Vector2 ToNumericCoordinate(this Vector2Int tile) => tile.ToVector2();

    /// <summary>Whether the tiles touch by a side or a corner. No tile is its own neighbour.</summary>
    public static bool IsNeighbour(this Vector2Int tile, Vector2Int other) => tile.DistanceAbs(other) == 1;

    /// <summary>In steps, a diagonal one counting as one.</summary>
    public static int DistanceAbs(this Vector2Int tile, Vector2Int other) =>
        Math.Max(Math.Abs(tile.X - other.X), Math.Abs(tile.Y - other.Y));
}
