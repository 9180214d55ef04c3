using System.Numerics;
using Client.Core.Controllers;
using Client.Match.Field;
using Client.Match.Presentation.Cameras;
using Engine.Board.Events;
using Scene.Objects;
using Scene.Rendering;

namespace Tests.Client.Match.Presentation;

public sealed class MatchCameraTests
{
    private const int Second = 60;

    [Fact]
    public void The_picture_keeps_up_with_the_ball_and_stays_on_the_pitch()
    {
        using var game = new TestClient().UntilStarted();
        var (camera, ball) = Begin(game);

        MoveTo(game, ball, new Vector3(12f, 0f, 4f), seconds: 2);
        var middle = Middle(camera);
        Assert.Equal(12f, middle.X, 0.5f);
        Assert.InRange(camera.WorldToViewport(ball.Transform.Position).Y, 0.2f, 0.8f);

        MoveTo(game, ball, new Vector3(27f, 0f, -12f), seconds: 4);
        var corner = camera.WorldToViewport(ball.Transform.Position);
        Assert.InRange(corner.X, 0.5f, 1f);
        Assert.InRange(corner.Y, 0f, 1f);
        Assert.True(GroundAt(camera, new Vector2(1f, 0.5f)).X < 34f, "The picture runs far beyond the goal.");
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(2560, 1080)]
    public void In_no_window_does_the_picture_jump_or_reach_behind_the_stands(int width, int height)
    {
        using var game = new TestClient().UntilStarted();
        game.World.Screen.Resize(width, height);
        var (camera, ball) = Begin(game);
        MoveTo(game, ball, new Vector3(0f, 0f, -13f), seconds: 2);
        ball.Transform.Position = new Vector3(0f, 0f, 13f);
        for (var i = 0; i < 2 * Second; i++)
        {
            var before = camera.Transform.Position;
            game.Step();
            Assert.InRange(Vector3.Distance(before, camera.Transform.Position), 0f, 2f);
            Assert.InRange(GroundAt(camera, new Vector2(0.5f, 1f)).Z, 0f, 30f);
        }
    }

    [Theory]
    [InlineData(BoardCameraLockType.Chapter1, 0f, 6f)]
    [InlineData(BoardCameraLockType.Chapter2, 6f, 14f)]
    [InlineData(BoardCameraLockType.Chapter3, 14f, 27.5f)]
    [InlineData(BoardCameraLockType.Chapter4, -8f, 8f)]
    [InlineData(BoardCameraLockType.Chapter5, -27.5f, 27.5f)]
    public void A_lesson_can_show_a_part_of_the_pitch_whatever_the_ball_does(BoardCameraLockType area, float left, float right)
    {
        using var game = new TestClient().UntilStarted();
        var (camera, ball) = Begin(game);

        game.Do(() => game.Module<IMatchCameraModule>().ObserveArea($"{area}", immediate: false));
        MoveTo(game, ball, new Vector3(-25f, 0f, 0f), seconds: 2);

        Assert.InRange(camera.WorldToViewport(new Vector3(left, 0f, 0f)).X, 0f, 1f);
        Assert.InRange(camera.WorldToViewport(new Vector3(right, 0f, 0f)).X, 0f, 1f);
    }

    [Fact]
    public void A_ball_that_is_gone_does_not_move_the_camera()
    {
        using var game = new TestClient().UntilStarted();
        var (camera, ball) = Begin(game);

        ball.Destroy();
        game.World.Step();
        var place = camera.Transform.Position;
        game.Step(Second);

        Assert.Equal(place, camera.Transform.Position);
    }

    [Fact]
    public void The_main_camera_outlives_the_match()
    {
        using var game = new TestClient().UntilStarted();
        var (camera, _) = Begin(game);

        game.Do(() => _ = game.Root.Controllers.Get<IMatchStateController>().OnMatchStateChanged(MatchState.MatchCompleted));
        game.Step(2);

        Assert.True(camera.IsAlive());
        Assert.Empty(game.World.All<GBMatchCameraConstruct>());
    }

    private static (Camera Camera, SceneObject Ball) Begin(TestClient game)
    {
        var module = game.Module<IMatchCameraModule>();
        SceneObject ball = null!;
        game.Complete(async () =>
        {
            await game.Module<IFieldModule>().CreateField("street");
            ball = game.World.Create("ball");
            ball.AddComponent<CameraBallTarget>();
            await module.SetupMatchCamera(isGoingToPerformZoomOut: false);
            module.PrepareForMatch();
        });
        game.Step(1);
        return (game.Module<IUICameraModule>().Camera, ball);
    }

    private static void MoveTo(TestClient game, SceneObject ball, Vector3 place, int seconds)
    {
        ball.Transform.Position = place;
        game.Step(seconds * Second);
    }

    private static Vector3 Middle(Camera camera) => GroundAt(camera, new Vector2(0.5f));

    private static Vector3 GroundAt(Camera camera, Vector2 point)
    {
        var (origin, direction) = camera.ViewportRay(point);
        return origin + (direction * (origin.Y / -direction.Y));
    }
}
