using Client.Core.Flows;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Sequence;
using Client.Match.Timer;
using Client.Server;
using Client.Server.Payloads;

namespace Tests.Client.Match;

/// <summary>The real game in a running match, as after the lobby's play button.</summary>
internal sealed class MatchStage : IDisposable
{
    public MatchStage(bool playsItself)
    {
        Game.UntilStarted();
        ((MatchAutoplayModule)Game.Module<IMatchAutoplayModule>()).IsAutoPlayEnabled = playsItself;
        var lobby = Game.Complete(() => Game.Module<IServerModule>().Send(new ServerRequest(new GetScenePayloadData("lobby"))));
        var bet = lobby.Data.Records!["lobby"]!.SelectToken("$..bets[?(@.difficulty == 'EASY')].cta[0].sig")!.ToString();
        Assert.Equal(StartMatchResult.Success, Game.Complete(() => Game.Module<IMatchSequenceModule>().CreateNewMatch(bet, isPractice: false)));
        Game.Complete(async () =>
        {
            await Game.Root.Factories.Get<IFlowFactory>().Create<StartMatchFlow>(false).ExecuteAsync();
            return true;
        });
    }

    public TestClient Game { get; } = new();

    public IMatchModule Match => Game.Module<IMatchModule>();

    public IMatchActorsModule Actors => Game.Module<IMatchActorsModule>();

    public IMatchActorsModuleInternal Inner => (IMatchActorsModuleInternal)Actors;

    public GBMatchBallActor Ball => Game.World.All<GBMatchBallActor>()[0];

    public IMatchTimerModule Timer => Game.Module<IMatchTimerModule>();

    /// <summary>A step of the game. The clock, which waits for the user's kick-off, runs as soon as the ball is played.</summary>
    public void Step()
    {
        Game.Step();
        if (!Match.IsKickOffState)
        {
            Timer.Play();
        }
    }

    public void Dispose() => Game.Dispose();
}
