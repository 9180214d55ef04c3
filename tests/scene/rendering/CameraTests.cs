using System.Numerics;
using Scene;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Sixaside.Samples;

namespace Tests.Scene.Rendering;

public sealed class CameraTests
{
    private readonly World _world = new();

    [Fact]
    public void Right_is_right_up_is_up_and_there_is_a_way_back()
    {
        var camera = _world.Create("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 10f, -20f);
        camera.Transform.Rotation = Turn.Towards(-camera.Transform.Position);

        Assert.Equal(new Vector2(0.5f, 0.5f), Round(camera.WorldToViewport(Vector3.Zero)));
        Assert.True(camera.WorldToViewport(Vector3.UnitX).X > 0.5f);
        Assert.True(camera.WorldToViewport(Vector3.UnitZ).Y > 0.5f);
        Assert.True(camera.WorldToScreen(new(0f, 10f, -30f)).Z < 0f);

        var place = new Vector3(3f, 1f, 2f);
        var back = camera.ViewportToWorld(camera.WorldToViewport(place));
        Assert.True(Vector3.Distance(place, back) < 0.001f);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void A_narrow_window_shows_as_much_of_the_pitch_from_left_to_right(int width, int height)
    {
        _world.Screen.Resize(width, height);
        var camera = _world.Create("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 0f, -41f);

        Assert.Equal(12.85f, camera.ViewportToWorld(new(1f, 0.5f, 41f)).X, 0.01f);
    }

    [Fact]
    public void A_figures_foot_can_be_asked_for_without_a_window()
    {
        var file = Path.Combine(ShippedMatches.ContentFolder, "models", "athlete.glb");
        var skeleton = Skeleton.Read("athlete.glb", File.ReadAllBytes(file));
        var clips = new Dictionary<string, ClipInfo> { ["Kick"] = new("Kick", skeleton.Length("Kick"), Contact: 0.29f) };
        var place = _world.Create("athlete");
        var animator = place.AddComponent<Animator>();
        animator.Clips = clips;
        animator.Definition = new AnimatorReader(clips).Read("a.xml", "<animator name='a'><state name='Kick' clip='Kick'/></animator>");
        var figure = place.AddComponent<Figure>();
        figure.Skeleton = skeleton;
        place.Transform.Rotation = Turn.Euler(0f, 90f, 0f);

        // Turned to the right, the kicking foot swings along x: back first, then through the ball.
        _world.Step(10);
        Assert.InRange(figure.Joint("Toes_R").X, -0.7f, -0.3f);
        _world.Step(10);
        Assert.InRange(figure.Joint("Toes_R").X, 0.5f, 1.1f);
        Assert.InRange(figure.Joint("Head_M").Y, 1.2f, 1.7f);
    }

    private static Vector2 Round(Vector3 point) => new(MathF.Round(point.X, 4), MathF.Round(point.Y, 4));
}
