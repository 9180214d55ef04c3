using System.Numerics;

namespace Sixaside.Figures;

/// <summary>A joint's place relative to its parent. The clips hold no scale.</summary>
internal readonly record struct Pose(Vector3 Move, Quaternion Turn)
{
    public static Pose Lerp(in Pose a, in Pose b, float t) => new(Vector3.Lerp(a.Move, b.Move, t), Quaternion.Slerp(a.Turn, b.Turn, t));
}
