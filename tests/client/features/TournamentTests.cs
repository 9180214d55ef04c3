using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Tournament;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features;

public sealed class TournamentTests
{
    [Fact]
    public void The_players_row_stays_in_sight_and_a_match_begins_from_here()
    {
        using var game = Open(SamplePlayer.MidSeason);
        var table = game.World.All<GBLeaderboardTabView>().Single().SceneObject;
        var (above, below) = (table.Find("stickyRowAbove")!, table.Find("stickyRowBelow")!);
        Assert.False(above.IsActive || below.IsActive);

        var list = table.GetComponentInChildren<ScrollView>()!;
        game.Do(() => list.VerticalPosition = 0f);
        game.Step(2);
        Assert.True(above.IsActive);
        Assert.False(below.IsActive);

        Assert.True(game.Press<GBTournamentUIRoot>("playButton"));
        game.Until(() => game.Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart));
        Assert.Empty(game.World.All<GBTournamentUIRoot>());
    }

    [Fact]
    public void Who_is_not_in_yet_only_sees_how_to_get_in()
    {
        using var game = Open(SamplePlayer.New);
        Assert.NotEmpty(game.World.All<GBPaytableRow>());

        Assert.True(game.Press<GBTournamentUIRoot>("leaderboardNavigationButton"));
        game.Step(2);
        Assert.Empty(game.World.All<GBLeaderboardRow>());

        Assert.True(game.Press<GBTournamentUIRoot>("backButton"));
        game.Until(() => game.World.All<GBLobbyRoot>().Any() && !game.World.All<GBTournamentUIRoot>().Any());
    }

    private static TestClient Open(SamplePlayer player)
    {
        var game = new TestClient(player: player).UntilStarted();
        game.Complete(async () =>
        {
            await game.Root.Factories.Get<IFlowFactory>().Create<OpenTournamentFromLobbyFlow>().ExecuteAsync();
            return true;
        });
        game.Step(2);
        return game;
    }
}
