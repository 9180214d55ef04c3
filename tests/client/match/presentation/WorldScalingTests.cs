using System.Numerics;
using Scene;
using Tests.Scene.Views;

namespace Tests.Client.Match.Presentation;

public sealed class WorldScalingTests
{
    private readonly World _world = new();

    [Theory]
    [InlineData(1280, 720, 1f)]
    [InlineData(2560, 720, 0.5f)]
    [InlineData(640, 720, 0.5f)]
    public void A_scene_gets_narrower_and_what_must_not_keeps_its_shape_or_its_distance(int width, int height, float factor)
    {
        _world.Screen.Resize(width, height);
        var scene = ViewSource.Make(_world, """
            <object name='street'>
              <GBWorldCameraScaler/>
              <object name='figure'><GBWorldScaleY/></object>
              <object name='post' at='4 0 0'/>
              <object name='lamp' at='6 2 3' active='false'><GBWorldFollowConstraint constraint='post'/></object>
            </object>
            """);
        Assert.Equal(new Vector3(factor, factor, 1f), scene.Find("figure")!.Transform.LossyScale);
        Assert.Equal(new Vector3((4f * factor) + 2f, 2f, 3f), PlaceOfLamp());

        _world.Invoke(() => _world.Screen.Resize(1280, 720));
        Assert.Equal(Vector3.One, scene.Find("figure")!.Transform.LossyScale);
        Assert.Equal(new Vector3(6f, 2f, 3f), PlaceOfLamp());
        Assert.Empty(_world.Failures.Failures);

        Vector3 PlaceOfLamp() => scene.Find("lamp")!.Transform.Position - scene.Find("street")!.Transform.Position;
    }
}
