using System.Numerics;

namespace Scene.Physics;

/// <summary>A rod with round ends along the object's up direction; without length it is a ball.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>From one round end's centre to the other's.</summary>
    public float Length { get; set; }

    private float WorldRadius => Radius * MathF.Abs(Transform.LossyScale.X);

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var core = ClosestOnCore(point);
        var away = point - core;
        var distance = away.Length();
        return distance <= WorldRadius ? point : core + (away * (WorldRadius / distance));
    }

    internal override Hit? Cast(Vector3 origin, Vector3 direction, float radius, float distance)
    {
        // Marches along the way: each step is as long as the free space around the ball.
        const float Touch = 0.001f;
        var reach = WorldRadius + radius;
        var travelled = 0f;
        for (var i = 0; i < 64 && travelled <= distance; i++)
        {
            var place = origin + (direction * travelled);
            var core = ClosestOnCore(place);
            var free = Vector3.Distance(place, core) - reach;
            if (free <= Touch)
            {
                if (travelled == 0f)
                {
                    return null;
                }

                var normal = Vector3.Normalize(place - core);
                return new Hit(this, core + (normal * WorldRadius), normal, travelled);
            }

            travelled += free;
        }

        return null;
    }

    private Vector3 ClosestOnCore(Vector3 point)
    {
        var half = Length * MathF.Abs(Transform.LossyScale.Y) / 2f;
        var up = Transform.Up;
        return Transform.Position + (up * Math.Clamp(Vector3.Dot(point - Transform.Position, up), -half, half));
    }
}
