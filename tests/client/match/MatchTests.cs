using Client.Core.Flows;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Sequence;
using Client.Server;
using Client.Server.Payloads;

namespace Tests.Client.Match;

public sealed class MatchTests
{
    [Fact]
    public void A_match_runs_from_the_servers_call_to_the_whistle()
    {
        using var game = new TestClient();
        game.UntilStarted();
        var response = game.Complete(() => game.Module<IServerModule>().Send(new ServerRequest(new GetScenePayloadData("lobby"))));
        var bet = response.Data.Records!["lobby"]!.SelectToken("$..bets[?(@.difficulty == 'EASY')].cta[0].sig")!.ToString();

        Assert.Equal(StartMatchResult.Success, game.Complete(() => game.Module<IMatchSequenceModule>().CreateNewMatch(bet, isPractice: false)));
        var start = game.Root.Factories.Get<IFlowFactory>().Create<StartMatchFlow>(false);
        game.Complete(async () =>
        {
            await start.ExecuteAsync();
            return true;
        });
        Assert.True(game.Module<IMatchModule>().IsKickOffState);
    }
}
