using System.Numerics;

namespace Scene.Physics;

/// <summary>Answers what lies where. It looks at colliders on named layers and moves nothing.</summary>
public sealed class Space
{
    private readonly World _world;

    internal Space(World world) => _world = world;

    public Hit? SphereCast(Vector3 origin, float radius, Vector3 direction, float distance, params ReadOnlySpan<string> layers)
    {
        Hit? nearest = null;
        var along = Vector3.Normalize(direction);
        foreach (var collider in _world.All<Collider>())
        {
            if (layers.Contains(collider.SceneObject.Layer)
                && collider.Cast(origin, along, radius, nearest?.Distance ?? distance) is { } hit)
            {
                nearest = hit;
            }
        }

        return nearest;
    }

    public IReadOnlyList<Collider> OverlapSphere(Vector3 centre, float radius, params ReadOnlySpan<string> layers)
    {
        var found = new List<Collider>();
        foreach (var collider in _world.All<Collider>())
        {
            if (layers.Contains(collider.SceneObject.Layer)
                && Vector3.DistanceSquared(collider.ClosestPoint(centre), centre) <= radius * radius)
            {
                found.Add(collider);
            }
        }

        return found;
    }
}
