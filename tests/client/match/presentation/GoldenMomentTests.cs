using Client.Core;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Presentation.Cameras;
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

        game.Complete(async () =>
        {
            await moments.End(goal: false);
            return true;
        });
        game.Step(60);
        Assert.Null(main.ShownLayers);
        Assert.DoesNotContain(game.World.All<Camera>(), camera => camera != main && camera.ShownLayers is null);
        Assert.Equal(1f, game.World.Time.Scale);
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
    public void A_moment_that_nobody_ends_ends_by_itself()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        game.Do(() => game.Module<IGoldenMomentModule>().CheckForTrigger(distance: 20f, TeamSide.Away, kickDelay: 0.2f));
        game.Step(8 * 60);

        Assert.Null(game.Module<IUICameraModule>().Camera.ShownLayers);
        Assert.True(game.Root.Controllers.Get<IIsUiVisible>().IsVisible);
    }
}
