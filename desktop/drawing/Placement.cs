using System.Numerics;
using Scene.Animation;

namespace Sixaside.Drawing;

/// <summary>Where something stands, and for a figure what it does there and what it has just done.</summary>
internal readonly record struct Placement(
    Vector3 Position, Quaternion Rotation, float Scale, ClipPose Clip, float ClipWeight, ClipPose PreviousClip)
{
    // Further in one step is no run: the object was put there.
    public const float Jump = 2f;

    public static Placement Between(in Placement before, in Placement now, float part)
    {
        if (Vector3.DistanceSquared(before.Position, now.Position) > Jump * Jump)
        {
            return now;
        }

        return new Placement(
            Vector3.Lerp(before.Position, now.Position, part),
            Quaternion.Slerp(before.Rotation, now.Rotation, part),
            float.Lerp(before.Scale, now.Scale, part),
            Between(before.Clip, now.Clip, part),
            before.ClipWeight <= now.ClipWeight ? float.Lerp(before.ClipWeight, now.ClipWeight, part) : now.ClipWeight,
            Between(before.PreviousClip, now.PreviousClip, part));
    }

    private static ClipPose Between(in ClipPose before, in ClipPose now, float part) =>
        before.Clip == now.Clip && before.Time <= now.Time ? now with { Time = float.Lerp(before.Time, now.Time, part) } : now;
}
