using System.Numerics;
using Client.Match.Presentation.Cameras.Scaling;
using Scene.Objects;

namespace Tests.Client.Match.Presentation;

public sealed class WorldScalingTests
{
    [Theory]
    [InlineData(1280, 720, 1f)]
    [InlineData(2560, 720, 0.5f)]
    [InlineData(640, 720, 0.5f)]
    public void A_scene_gets_narrower_and_its_figures_keep_their_shape(int width, int height, float factor)
    {
        using var game = new TestClient().UntilStarted();
        SceneObject scene = null!;
        game.Do(() =>
        {
            game.World.Screen.Resize(width, height);
            scene = game.World.Create("scene");
            scene.AddComponent<GBWorldCameraScaler>();
            scene.CreateChild("figure").AddComponent<GBWorldScaleY>();
        });
        game.Step(2);
        Assert.Equal(new Vector3(factor, factor, 1f), scene.Find("figure")!.Transform.LossyScale);

        game.Do(() => game.World.Screen.Resize(1280, 720));
        Assert.Equal(Vector3.One, scene.Find("figure")!.Transform.LossyScale);
    }
}
