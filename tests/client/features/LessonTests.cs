using Client.Core;
using Client.Core.Controllers;
using Client.Features.Tutorial;
using Client.Features.Tutorial.Objects;
using Scene.Input;
using Scene.Widgets;

namespace Tests.Client.Features;

public sealed class LessonTests
{
    [Theory]
    [InlineData("playButton")]
    [InlineData("settingsButton")] // Not what the coach wants; the player decides.
    public void The_coach_goes_with_the_first_press_of_anything_and_never_comes_back(string pressed)
    {
        using var game = new TestClient().UntilStarted();
        Start(game, "lobby_play");
        game.Until(() => game.World.All<GbNarratorTutorialObject>().Any());

        var button = game.World.All<Button>().First(button => button.Name == pressed);
        game.Do(() => button.OnPointerDown(new PointerEvent(0)));

        Assert.False(game.Module<ITutorialModule>().IsPlayingTutorial);
        game.Step();
        Assert.Empty(game.World.All<GBTutorialObject>());

        Start(game, "lobby_play");
        Assert.False(game.Module<ITutorialModule>().IsPlayingTutorial);
    }

    private static void Start(TestClient game, string lesson) => game.Do(() =>
    {
        game.Root.Controllers.Get<ITutorialStateController>().OnTutorialStart();
        game.Module<ITutorialModule>().StartTutorial(lesson).Forget();
    });
}
