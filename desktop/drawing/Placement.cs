using System.Numerics;
using Scene.Animation;

namespace Sixaside.Drawing;

/// <summary>Where something stands, and for a figure what it does there.</summary>
internal readonly record struct Placement(Vector3 Position, Quaternion Rotation, float Scale, ClipPose Clip, float ClipWeight)
{
    // Nobody runs that far in a step: it was put there.
    public const float Jump = 2f;

    public static Placement Between(in Placement before, in Placement now, float part)
    {
        if (Vector3.DistanceSquared(before.Position, now.Position) > Jump * Jump)
        {
            return now;
        }

        var goesOn = before.Clip.Clip == now.Clip.Clip && before.Clip.Time <= now.Clip.Time;
        return new Placement(
            Vector3.Lerp(before.Position, now.Position, part),
            Quaternion.Slerp(before.Rotation, now.Rotation, part),
            float.Lerp(before.Scale, now.Scale, part),
            goesOn ? now.Clip with { Time = float.Lerp(before.Clip.Time, now.Clip.Time, part) } : now.Clip,
            before.ClipWeight <= now.ClipWeight ? float.Lerp(before.ClipWeight, now.ClipWeight, part) : now.ClipWeight);
    }
}
