using System.Numerics;
using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>What the current camera sees.</summary>
internal readonly struct View(Matrix4x4 matrix)
{
    /// <summary>From the picture's space to the screen.</summary>
    public Matrix4x4 Matrix => matrix;

    /// <summary>Inside a 3D mode.</summary>
    public static View Current() =>
        new(Matrix4x4.Transpose(Rlgl.GetMatrixModelview()) * Matrix4x4.Transpose(Rlgl.GetMatrixProjection()));

    /// <summary>False only when all eight corners lie beyond one and the same edge of the picture.</summary>
    public bool Shows(BoundingBox box)
    {
        var outside = 0b111111;
        for (var corner = 0; corner < 8 && outside != 0; corner++)
        {
            var p = Vector4.Transform(Corner(box, corner), matrix);
            outside &= (p.X < -p.W ? 1 : 0) | (p.X > p.W ? 2 : 0)
                | (p.Y < -p.W ? 4 : 0) | (p.Y > p.W ? 8 : 0)
                | (p.Z < -p.W ? 16 : 0) | (p.Z > p.W ? 32 : 0);
        }

        return outside == 0;
    }

    /// <summary>The part of the picture that a box before the camera takes: left, top, right, bottom, from 0 to 1.</summary>
    /// <param name="place">From the box's space to the picture's.</param>
    public Vector4 PartOf(BoundingBox box, Matrix4x4 place)
    {
        var (low, high, toScreen) = (new Vector2(float.MaxValue), new Vector2(float.MinValue), place * matrix);
        for (var corner = 0; corner < 8; corner++)
        {
            var p = Vector4.Transform(Corner(box, corner), toScreen);
            var point = new Vector2(0.5f + (0.5f * p.X / p.W), 0.5f - (0.5f * p.Y / p.W));
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        }

        return new Vector4(low, high.X, high.Y);
    }

    public bool Shows(Vector3 feet, float reach, float height) =>
        Shows(new BoundingBox(feet - new Vector3(reach, 0f, reach), feet + new Vector3(reach, height, reach)));

    private static Vector3 Corner(BoundingBox box, int corner) => new(
        (corner & 1) == 0 ? box.Min.X : box.Max.X,
        (corner & 2) == 0 ? box.Min.Y : box.Max.Y,
        (corner & 4) == 0 ? box.Min.Z : box.Max.Z);
}
