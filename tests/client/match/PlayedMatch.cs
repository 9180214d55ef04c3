using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Sequence;
using Client.Server;
using Client.Server.Payloads;
using Scene.Input;

namespace Tests.Client.Match;

/// <summary>The whole game in a match, with a user who has a keyboard.</summary>
internal sealed class PlayedMatch : IDisposable
{
    public PlayedMatch()
    {
        Game.UntilStarted();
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

    public bool IsIn(MatchState state) => Game.Root.Controllers.Get<IMatchStateProvider>().IsInState(state);

    public PlayedMatch Hold(params Key[] keys) => Feed(keys, isDown: true);

    public PlayedMatch LetGo(params Key[] keys) => Feed(keys, isDown: false);

    public PlayedMatch Tap(Key key) => Hold(key).LetGo(key);

    public void Dispose() => Game.Dispose();

    private PlayedMatch Feed(Key[] keys, bool isDown)
    {
        foreach (var key in keys)
        {
            Game.World.Input.State.FeedKey(key, isDown);
        }

        Game.Step();
        return this;
    }
}
