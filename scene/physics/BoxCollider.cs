using System.Numerics;

namespace Scene.Physics;

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    private Vector3 Half => Vector3.Abs(Size * Transform.LossyScale) / 2f;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var half = Half;
        return Transform.Position + Vector3.Transform(Vector3.Clamp(ToLocal(point), -half, half), Transform.Rotation);
    }

    internal override Hit? Cast(Vector3 origin, Vector3 direction, float radius, float distance)
    {
        // The box grown by the radius: a little too large at its edges, which nobody sees on a goal post.
        var half = Half + new Vector3(radius);
        var from = ToLocal(origin);
        var along = Vector3.Transform(direction, Quaternion.Inverse(Transform.Rotation));
        var (enter, leave, axis) = (float.NegativeInfinity, float.PositiveInfinity, 0);
        for (var i = 0; i < 3; i++)
        {
            if (MathF.Abs(along[i]) < 1e-8f)
            {
                if (MathF.Abs(from[i]) > half[i])
                {
                    return null;
                }

                continue;
            }

            var near = (-MathF.CopySign(half[i], along[i]) - from[i]) / along[i];
            var far = (MathF.CopySign(half[i], along[i]) - from[i]) / along[i];
            if (near > enter)
            {
                (enter, axis) = (near, i);
            }

            leave = MathF.Min(leave, far);
        }

        if (enter > leave || enter < 0f || enter > distance)
        {
            return null;
        }

        var normal = Vector3.Zero;
        normal[axis] = -MathF.Sign(along[axis]);
        normal = Vector3.Transform(normal, Transform.Rotation);
        return new Hit(this, origin + (direction * enter) - (normal * radius), normal, enter);
    }

    private Vector3 ToLocal(Vector3 point) => Vector3.Transform(point - Transform.Position, Quaternion.Inverse(Transform.Rotation));
}
