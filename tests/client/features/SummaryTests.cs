using Client.Core;
using Client.Core.Controllers;
using Client.Features.Leagues;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Match.Timer;
using Scene.Widgets;

namespace Tests.Client.Features;

public sealed class SummaryTests
{
    [Fact]
    public void After_a_match_the_player_sees_what_it_has_brought_and_plays_the_next_one_or_goes_back()
    {
        using var game = new TestClient().UntilStarted();
        game.StartMatch(playsItself: true);

        EndMatch(game);
        game.Until(() => game.Press<GBMatchSummaryScreen>("playAgainButton"));
        game.Until(() => IsIn(game, MatchState.MatchStart));
        Assert.Empty(game.World.All<GBMatchSummaryScreen>());

        EndMatch(game);
        game.Until(() => game.Press<GBMatchSummaryScreen>("backToLobbyButton"));
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1 && game.World.All<GBMatchSummaryScreen>().Count == 0);
    }

    [Fact]
    public void The_points_of_the_match_fill_the_bar_up_to_where_the_player_stands()
    {
        using var game = new TestClient().UntilStarted();
        game.StartMatch(playsItself: true);
        EndMatch(game);
        var screen = game.World.All<GBMatchSummaryScreen>()[0].SceneObject;
        Assert.DoesNotContain(screen.GetComponentsInChildren<Label>(), label => label.IsSample);

        game.Until(() => screen.Find("playAgainButton")!.IsActiveInHierarchy);

        var ladder = game.Root.GetRecord<LeaguesData>();
        Assert.True(ladder.Points > 0);
        Assert.Equal($"{ladder.Points} / {ladder.PointsToRankUp}", screen.Find("progressLabel")!.GetComponent<Label>()!.Text);
    }

    [Fact]
    public void A_summary_that_is_not_ready_is_asked_for_again()
    {
        const int notReady = 3000;
        var transport = new ScriptedTransport((call, tries) => (string?)call["method"] switch
        {
            "commitMatchEvents" => Answer.Records("{}"),
            "getMatchSummary2" => tries < 3
                ? Answer.Refusal(notReady)
                : Answer.Records("""{ "matchSummary": { "widgets": [{ "payload": { "type": "rank_progression" } }] } }"""),
            _ => null,
        });
        using var game = new TestClient(transport: transport).UntilStarted();

        game.Do(() => game.Module<IMatchSummaryModule>().PrepareMatchSummary().Forget());
        game.Until(() => game.Root.GetRecord<MatchEndSummaryData>().Widgets.Count == 1);

        Assert.Equal(3, transport.Calls.Count(method => method == "getMatchSummary2"));
    }

    private static void EndMatch(TestClient game)
    {
        game.Do(() => game.Module<IMatchEndHandler>().EndMatch().Forget());
        game.Until(() => game.World.All<GBMatchSummaryScreen>().Count == 1);
    }

    private static bool IsIn(TestClient game, MatchState state) => game.Root.Controllers.Get<IMatchStateProvider>().IsInState(state);
}
