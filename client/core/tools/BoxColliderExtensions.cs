using System.Numerics;
using Scene.Physics;

namespace Client.Core.Tools;

public static class BoxColliderExtensions
{
    /// <summary>The point itself, or the nearest one of the box.</summary>
    public static Vector3 Clamp(this BoxCollider box, Vector3 point) => box.ClosestPoint(point);

    /// <summary>Whether a point lies in the box or on its surface.</summary>
    public static bool Contains(this BoxCollider box, Vector3 point)
    {
        var beyond = Vector3.Abs(box.Transform.InverseTransformPoint(point)) - (Vector3.Abs(box.Size) / 2f);
        return Math.Max(Math.Max(beyond.X, beyond.Y), beyond.Z) <= 0f;
    }
}
