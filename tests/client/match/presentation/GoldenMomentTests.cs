using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Presentation.Golden;
using Scene.Rendering;

namespace Tests.Client.Match.Presentation;

public sealed class GoldenMomentTests
{
    [Fact]
    public void A_long_shot_gets_a_camera_and_slow_motion_until_it_is_over()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        var moments = game.Module<IGoldenMomentModule>();
        var main = game.Module<IUICameraModule>().Camera;

        game.Do(() => moments.CheckForTrigger(distance: 3f, TeamSide.Home, kickDelay: 0.2f));
        Assert.Null(main.ShownLayers);

        game.Do(() => moments.CheckForTrigger(distance: 20f, TeamSide.Home, kickDelay: 0.2f));
        game.Step(30);
        Assert.Empty(main.ShownLayers!);
        Assert.Contains(game.World.All<Camera>(), camera => camera != main && camera.ShownLayers is null);
        Assert.InRange(game.World.Time.Scale, 0.1f, 0.9f);

        game.Complete(() => moments.End(goal: false));
        game.Step(60);
        Assert.Null(main.ShownLayers);
        Assert.DoesNotContain(game.World.All<Camera>(), camera => camera != main && camera.ShownLayers is null);
        Assert.Equal(1f, game.World.Time.Scale);
    }

    [Theory]
    [InlineData(0f, -11f)]
    [InlineData(8f, -11f)]
    [InlineData(-4f, 0f)]
    [InlineData(12f, 0f)]
    [InlineData(0f, 11f)]
    public void The_shot_and_then_the_goal_are_in_the_picture(float x, float z)
    {
        using var match = new PlayedMatch();
        match.Game.Do(() => match.GiveBall(match.Selected, new Vector3(x, 0f, z)));
        match.Step(3 * 60);
        match.Game.Do(() => match.Game.Module<IGoldenMomentModule>().CheckForTrigger(distance: 20f, TeamSide.Home, kickDelay: 0.3f));
        match.Step(14);
        var camera = match.Game.World.All<GBGoldenMomentModule>()[0].SceneObject.Find("camera")!.GetComponent<Camera>()!;
        AssertSeen(match.BallPlace);

        match.Step(90);
        AssertSeen(new Vector3(PitchLayout.HalfLength, 0f, 0f));
        AssertSeen(new Vector3(PitchLayout.HalfLength, PitchLayout.GoalHeight, 0f));

        void AssertSeen(Vector3 place)
        {
            var seen = camera.WorldToViewport(place);
            Assert.True(seen is { X: > 0f and < 1f, Y: > 0f and < 1f }, $"{place} is at {seen}.");
        }
    }

    [Fact]
    public void A_shot_that_goes_out_does_not_bring_the_buttons_back_before_play_goes_on()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        var isVisible = game.Root.Controllers.Get<IIsUiVisible>();
        game.Do(() =>
        {
            game.Module<IGoldenMomentModule>().CheckForTrigger(distance: 20f, TeamSide.Home, kickDelay: 0.2f);
            game.Module<IGoldenMomentModule>().End(goal: false).Forget();
            game.Root.Controllers.Get<IMatchUIVisibilityController>().OnHideMatchUI();
        });
        game.Step(2 * 60);

        Assert.False(isVisible.IsVisible);
        Assert.Null(game.Module<IUICameraModule>().Camera.ShownLayers);
    }

    [Fact]
    public void After_a_goal_the_picture_swings_on_until_it_changes()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        var moments = game.Module<IGoldenMomentModule>();
        game.Do(() => moments.CheckForTrigger(distance: 20f, TeamSide.Home, kickDelay: 0.2f));
        game.Do(() => moments.End(goal: true).Forget());
        var camera = game.World.All<GBGoldenMomentModule>()[0].SceneObject.Find("camera")!;
        game.Step(20);
        var place = camera.Transform.Position;

        game.Step(6);
        Assert.NotEqual(place, camera.Transform.Position);

        game.Step(60);
        Assert.False(camera.IsActive);
    }

    [Fact]
    public void After_a_goal_its_picture_stays_until_the_scorer_is_shown()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        match.GiveBall(match.Selected, Vector3.Zero);
        game.Do(() => game.Module<IGoldenMomentModule>().CheckForTrigger(distance: 20f, TeamSide.Home, kickDelay: 0.2f));
        game.Step(3 * 60);
        game.Do(() => match.Pitch.ReportGoal().Forget());
        var camera = game.World.All<GBGoldenMomentModule>()[0].SceneObject.Find("camera")!;
        match.StepsUntil(() => !camera.IsActive);

        Assert.NotEmpty(game.World.All<TransitionCutscene>());
    }

    [Fact]
    public void A_shot_that_is_broken_off_ends_its_moment()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        game.Do(() => game.Module<IGoldenMomentModule>().CheckForTrigger(distance: 20f, TeamSide.Away, kickDelay: 0.2f));
        game.Do(game.Module<IMatchActorsModule>().StopActors);
        game.Step(2 * 60);

        Assert.Null(game.Module<IUICameraModule>().Camera.ShownLayers);
        Assert.True(game.Root.Controllers.Get<IIsUiVisible>().IsVisible);
    }
}
