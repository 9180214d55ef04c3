using Client.Match.Presentation.Menu;
using Client.Match.Presentation.Overlay;
using Scene.Input;
using Scene.Widgets;

namespace Tests.Client.Match.Presentation;

public sealed class HelpTests
{
    [Fact]
    public void The_help_is_found_in_the_menu_and_then_beside_it()
    {
        using var game = new TestClient().UntilStarted();
        Begin(game);
        Assert.False(IsShown(game, "helpButton"));

        Click(game, "actionButton");
        Click(game, "openOverlayButton");
        Assert.True(IsShown(game, "offenceMapRoot"));

        Click(game, "clickArea");
        Assert.True(IsShown(game, "defenseMapRoot"));
        Assert.False(IsShown(game, "offenceMapRoot"));

        Click(game, "clickArea");
        Assert.False(IsShown(game, "defenseMapRoot"));
        Assert.True(IsShown(game, "helpButton"));

        Click(game, "helpButton");
        Assert.True(IsShown(game, "offenceMapRoot"));
    }

    private static void Begin(TestClient game) => game.Complete(async () =>
    {
        await game.Module<IOverlayModule>().CreateOverlay();
        await game.Module<IMatchSettingsModule>().Setup();
        return true;
    });

    private static bool IsShown(TestClient game, string part) =>
        game.World.Roots.SelectMany(root => root.Descend(includeInactive: true)).First(child => child.Name == part).IsActiveInHierarchy;

    private static void Click(TestClient game, string name)
    {
        game.Do(() => game.World.All<Button>().First(button => button.Name == name).OnPointerClick(new PointerEvent(0)));
        game.Step(60);
    }
}
