using System.Numerics;
using Scene;
using Scene.Objects;
using Scene.Physics;

namespace Tests.Scene.Physics;

public sealed class SpaceTests
{
    private readonly World _world = new();

    [Fact]
    public void A_ball_meets_the_nearest_shape_of_the_asked_layers()
    {
        var post = Place(Layers.GateDeflect, new(10f, 0f, 0f), new BoxCollider { Size = new(1f, 4f, 4f) });
        var hand = Place(Layers.AthleteBodyParts, new(5f, 0f, 0f), new CapsuleCollider { Radius = 0.5f, Length = 1f });

        var hit = _world.Space.SphereCast(Vector3.Zero, 0.25f, Vector3.UnitX, 20f, Layers.GateDeflect, Layers.AthleteBodyParts)!;
        Assert.Same(hand, hit.Collider);
        Assert.Equal(4.25f, hit.Distance, 2);
        Assert.Equal(4.5f, hit.Point.X, 2);

        hit = _world.Space.SphereCast(Vector3.Zero, 0.25f, Vector3.UnitX, 20f, Layers.GateDeflect)!;
        Assert.Same(post, hit.Collider);
        Assert.Equal(9.25f, hit.Distance, 3);
        Assert.Equal(-Vector3.UnitX, hit.Normal);

        Assert.Null(_world.Space.SphereCast(Vector3.Zero, 0.25f, Vector3.UnitX, 9f, Layers.GateDeflect));
        Assert.Null(_world.Space.SphereCast(new(10f, 0f, 0f), 0.25f, Vector3.UnitX, 9f, Layers.GateDeflect));
    }

    [Theory]
    [InlineData(9.3f, 0f, 0.1f, false)]
    [InlineData(9.45f, 0f, 0.1f, true)]
    [InlineData(10f, 1.9f, 0.1f, true)]
    [InlineData(10f, 2.2f, 0.1f, false)]
    public void An_overlap_counts_the_radius(float x, float y, float radius, bool isHit)
    {
        Place(Layers.Gate, new(10f, 0f, 0f), new BoxCollider { Size = new(1f, 4f, 4f) });
        Assert.Equal(isHit, _world.Space.OverlapSphere(new(x, y, 0f), radius, Layers.Gate).Count == 1);
    }

    private Collider Place(string layer, Vector3 position, Collider collider)
    {
        var place = _world.Create(layer);
        place.Layer = layer;
        place.Transform.Position = position;
        place.Add(collider);
        return collider;
    }
}
