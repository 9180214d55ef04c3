using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Features.Lobby.TeamVsTeam;
using Client.Features.Summary;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Presentation.Menu;
using Client.Match.Score;
using Client.Match.Sequence;
using Client.Match.Setup;
using Client.Match.Timer;
using Client.Server;
using Client.Ui.Screens.Errors;
using Scene.Layout;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Match.Sequence;

/// <summary>A match that does not simply run to its whistle.</summary>
public sealed class LeavingTests
{
    public enum Moment
    {
        Zoom,
        Celebration,
        Out,
        Whistle,
    }

    [Theory]
    [InlineData(Moment.Zoom, 20)]
    [InlineData(Moment.Celebration, 100)]
    [InlineData(Moment.Out, 30)]
    [InlineData(Moment.Whistle, 5)] // Too late: this match is over, and it counts.
    public void A_match_can_be_left_at_any_moment_and_the_next_one_knows_nothing_of_it(Moment moment, int steps)
    {
        using var game = new TestClient().UntilStarted();
        var state = game.Root.Controllers.Get<IMatchStateProvider>();
        Reach(game, moment);
        game.Step(steps);
        Assert.False(game.Module<ISettingsModule>().IsButtonVisible);

        game.Do(() => ((IMatchSettingsModuleInternal)game.Module<IMatchSettingsModule>()).OnExitClicked().Forget());
        game.Until(() => state.IsInState(MatchState.MatchCompleted)
            && game.World.All<GBLobbyRoot>().Count + game.World.All<GBMatchSummaryScreen>().Count == 1);

        // Whatever still wanted to follow has had its time.
        game.Step(10 * 60);
        Assert.True(state.IsInState(MatchState.MatchCompleted));
        Assert.Equal(moment == Moment.Whistle, game.World.All<GBMatchSummaryScreen>().Count == 1);
        Assert.Equal(moment != Moment.Whistle, game.Module<ISettingsModule>().IsButtonVisible);
        var player = game.Module<ISessionModule>().GetPlayerID()!;
        Assert.Equal(GetActiveMatchResult.NoActiveMatch, game.Complete(() => game.Module<IMatchServerModule>().GetActiveMatch(player)));

        game.StartMatch(playsItself: true);
        game.Until(() => game.Module<IMatchTimerModule>().ElapsedSeconds > 5f);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)] // The goal is told twice, and counts once.
    public void Goals_and_the_clock_stand_when_the_program_ends_during_a_celebration(bool arrives, bool isAnswerLost)
    {
        using var first = new TestClient().UntilStarted();
        first.StartMatch(playsItself: true);
        first.Do(() => first.Module<IMatchTimerModule>().GoOnFrom(70f));
        first.Way.Delay = _ => arrives ? 0f : null;
        first.Way.LosesAnswer = _ => isAnswerLost;
        Reach(first, Moment.Celebration);
        first.Step(90);
        first.Kill();

        using var second = new TestClient(first.DataFolder);
        second.Until(() => second.IsInMatch);

        Assert.Equal(1, second.Module<IMatchModule>().AwayScore);
        Assert.False(second.Module<ISettingsModule>().IsButtonVisible);
        Assert.InRange(second.Module<IMatchTimerModule>().ElapsedSeconds, 70f, 71f);
        Assert.InRange(second.Module<IEngineHandler>().Control.Board.Time.SecondsLeft, 19f, 20f);
        var score = second.World.All<GBMatchScore>()[0].SceneObject;
        Assert.Contains("0 - 1", score.GetComponentsInChildren<Label>(includeInactive: true).Select(label => label.Text));
    }

    [Fact]
    public void A_match_that_could_not_be_fetched_waits_for_the_next_start()
    {
        using var first = new TestClient().UntilStarted();
        first.StartMatch(playsItself: true);
        first.Kill();

        using var second = new TestClient(first.DataFolder);
        second.Way.Refuse("getActiveMatch3", code: 507);
        second.UntilStarted();
        Assert.Single(second.World.All<GBLobbyRoot>());
        second.Kill();

        using var third = new TestClient(first.DataFolder);
        third.Until(() => third.IsInMatch);
    }

    [Fact]
    public void A_match_that_cannot_be_set_up_again_leaves_a_lobby_that_works()
    {
        using var first = new TestClient().UntilStarted();
        first.StartMatch(playsItself: true);
        first.Kill();

        using var second = new TestClient(
            first.DataFolder, prepare: root => root.Modules.Replace<IMatchScoreModule>(new NoScore(root))).UntilStarted();
        second.Step(60);

        Assert.Single(second.World.All<GBLobbyRoot>());
        Assert.Empty(second.World.All<GBTeamVsTeamRoot>());
        Assert.True(second.Module<ISettingsModule>().IsButtonVisible);
        second.ExpectAll();
    }

    [Fact]
    public void The_server_hears_of_the_last_goal_before_the_end()
    {
        using var game = new TestClient().UntilStarted();
        var seconds = 3f;
        game.Way.Delay = method => method == "commitMatchEvents" ? seconds-- : 0f;
        Reach(game, Moment.Celebration);
        Reach(game, Moment.Whistle);
        game.Until(() => game.World.All<GBMatchSummaryScreen>().Count == 1);

        Assert.Equal(["goal_scored", "match_finished"], EventsHeard(game.Way));
    }

    [Fact]
    public void A_server_that_is_gone_at_the_whistle_keeps_nobody_and_hears_of_the_match_when_it_is_back()
    {
        using var game = new TestClient().UntilStarted();
        game.StartMatch(playsItself: true);
        game.Way.Delay = _ => null;

        // Play goes on without a server. That is said above it, and no press ends there.
        Reach(game, Moment.Celebration);
        game.Step(10 * 60);
        var popup = Assert.Single(game.World.All<GBErrorUIModule>()).SceneObject;
        var text = popup.GetComponentsInChildren<Label>().First().SceneObject.GetComponent<RectTransform>()!;
        Assert.False(game.World.Screen.Touches(popup, text.LocalToScreen(text.Rect.Center)));

        Reach(game, Moment.Whistle);
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
        Assert.Empty(game.World.All<GBMatchSummaryScreen>());

        game.Way.Delay = _ => 0f;
        game.Until(() => EventsHeard(game.Way).Contains("match_finished"));
        Assert.Equal(["goal_scored", "match_finished"], EventsHeard(game.Way).Where(heard => heard != "shot_on_goal").Distinct());
        game.Until(() => game.World.All<LobbyLeaguesWidget>() is [{ Data: { } league }] && league.GetFieldData<int>("CurrentPoints") > 0);
        game.StartMatch(playsItself: true);
    }

    [Fact]
    public void A_match_that_ended_without_a_server_counts_though_the_program_ended_too()
    {
        using var first = new TestClient().UntilStarted();
        first.StartMatch(playsItself: true);
        first.Way.Delay = _ => null;
        Reach(first, Moment.Celebration);
        Reach(first, Moment.Whistle);
        first.Until(() => first.World.All<GBLobbyRoot>().Count == 1);
        Assert.True(first.Module<IErrorUIModule>().IsUp(ServerErrors.NoMatchSummary));
        first.Kill();

        using var second = new TestClient(first.DataFolder).UntilStarted();

        Assert.Single(second.World.All<GBLobbyRoot>());
        Assert.Equal(["goal_scored", "match_finished"], EventsHeard(second.Way).Where(heard => heard != "shot_on_goal"));
        Assert.True(second.World.All<LobbyLeaguesWidget>()[0].Data!.GetFieldData<int>("CurrentPoints") > 0);
    }

    [Fact]
    public void What_the_server_fails_to_take_keeps_nobody_from_the_next_match_and_is_not_told_of_that_one()
    {
        using var game = new TestClient().UntilStarted();
        game.Way.Refuse("commitMatchEvents", code: -32603);
        Reach(game, Moment.Whistle);
        game.Until(() => game.World.All<GBMatchSummaryScreen>().Count == 1);
        Assert.NotEmpty(game.Root.GetRecord<UnheardReportsData>().Reports);

        game.StartMatch(playsItself: true);

        Assert.Empty(game.Root.GetRecord<UnheardReportsData>().Reports);
    }

    [Fact]
    public void A_match_that_was_left_without_a_server_does_not_come_back()
    {
        using var game = new TestClient().UntilStarted();
        game.StartMatch(playsItself: true);
        game.StopServer();
        game.Do(() => ((IMatchSettingsModuleInternal)game.Module<IMatchSettingsModule>()).OnExitClicked().Forget());
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);

        game.StartServer();
        game.Step(10 * 60);

        var player = game.Module<ISessionModule>().GetPlayerID()!;
        Assert.Equal(GetActiveMatchResult.NoActiveMatch, game.Complete(() => game.Module<IMatchServerModule>().GetActiveMatch(player)));
    }

    private static IEnumerable<string> EventsHeard(TroubledWay way) =>
        way.Heard.Select(call => (string?)call.SelectToken("params.events[0].type")).OfType<string>();

    private static void Reach(TestClient game, Moment moment)
    {
        var state = game.Root.Controllers.Get<IMatchStateProvider>();
        if (moment == Moment.Zoom)
        {
            game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
            game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).OnButtonClicked(LobbyButtons.Play));
            game.Until(() => state.IsInState(MatchState.MatchInit));
            return;
        }

        if (!state.IsInState(MatchState.MatchStart))
        {
            game.StartMatch(playsItself: true);
        }

        switch (moment)
        {
            case Moment.Celebration:
                game.Do(() => game.Module<IGoalHandler>().HandleGoal(game.Module<IMatchModule>().GetAthletesData()[0]).Forget());
                break;
            case Moment.Out:
                game.Do(() => game.Module<IMatchSequenceModule>().HandleOut(TeamSide.Home, default));
                break;
            case Moment.Whistle:
                game.EndMatch();
                break;
        }
    }

    private sealed class NoScore(BaseClient client) : BaseModule(client), IMatchScoreModule
    {
        public override bool IsModuleEnabled => true;

        public Task Setup() => throw new InvalidOperationException("No score.");

        public void UpdateScore()
        {
        }

        public void SetVisible(bool isVisible)
        {
        }

        public void AllowToShow(bool isAllowed)
        {
        }
    }
}
