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

    public static Vector3 AddAll(this Vector3 vector, float delta) => vector + new Vector3(delta);

    public static bool EqualsWithTolerance(this Vector2 vector, Vector2 other, float tolerance = FloatExtensions.SmallTolerance) =>
        vector.X.EqualsWithTolerance(other.X, tolerance) && vector.Y.EqualsWithTolerance(other.Y, tolerance);

    public static bool EqualsWithTolerance(this Vector3 vector, Vector3 other, float tolerance = FloatExtensions.SmallTolerance) =>
        vector.X.EqualsWithTolerance(other.X, tolerance)
        && vector.Y.EqualsWithTolerance(other.Y, tolerance)
        && vector.Z.EqualsWithTolerance(other.Z, tolerance);

    /// <summary>Whether a value lies in the range from x to y, its ends included.</summary>
    public static bool Contains(this Vector2 range, float value) => range.X <= value && value <= range.Y;
}
