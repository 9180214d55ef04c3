using Client.Core.Records;
using Client.Match.Presentation.Menu;
using Client.Match.Presentation.Overlay;
using Newtonsoft.Json.Linq;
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

    [Fact]
    public void The_menu_keeps_the_missions_and_a_toast_tells_what_has_moved()
    {
        using var game = new TestClient().UntilStarted();
        Begin(game);

        Tell(game, goals: 1);
        Assert.Equal(["Score 3 goals 1/3", "Win 1 match 0/1", "Score 3 goals 1/3", "Win 1 match 0/1"], Lines(game));

        game.Step(60 * 6);
        Tell(game, goals: 2);
        Assert.Equal(["Score 3 goals 2/3", "Win 1 match 0/1", "Score 3 goals 2/3"], Lines(game));

        game.Step(60 * 6);
        Assert.Equal(2, Lines(game).Count());
    }

    private static void Tell(TestClient game, int goals)
    {
        game.Do(() => game.Root.Services.Get<IDataRecordsServiceSetter>().SetRecord("missions", new JObject
        {
            ["widgets"] = new JArray(Mission("score_goals", goals, 3), Mission("win_matches", 0, 1), new JObject { ["asset"] = "something_else" }),
        }));
        game.Step(2);

        static JObject Mission(string type, int done, int target) => JObject.FromObject(new
        {
            asset = "mission_current_progress",
            payload = new { current = new { mission = new { id = type, type = "daily", progress = new { type, to = done, target } } } },
        });
    }

    private static IEnumerable<string> Lines(TestClient game) => game.World.Roots
        .SelectMany(root => root.GetComponentsInChildren<GBMissionLine>(includeInactive: true))
        .OrderBy(line => line.Name == "missionToast")
        .Select(line => string.Join(' ', line.SceneObject.GetComponentsInChildren<Label>(includeInactive: true).Select(label => label.Text)));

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
