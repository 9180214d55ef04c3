using System.Numerics;
using Scene.Objects;

namespace Scene.Physics;

/// <summary>A shape that queries can hit. Nothing is pushed by it.</summary>
public abstract class Collider : Component
{
    /// <summary>The nearest point of the shape, which is the point itself when it lies inside.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    /// <summary>Where a ball of that radius touches the shape on its way; a way that starts inside touches nothing.</summary>
    internal abstract Hit? Cast(Vector3 origin, Vector3 direction, float radius, float distance);
}

/// <param name="Collider">What was hit.</param>
/// <param name="Point">Where the surfaces meet.</param>
/// <param name="Normal">Away from the surface.</param>
/// <param name="Distance">How far the way was until then.</param>
public sealed record Hit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);
