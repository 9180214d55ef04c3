using Client.Core.Controllers;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Sequence;
using Client.Match.Timer;
using Scene.Input;

namespace Tests.Client.Match;

/// <summary>The whole game in a match, with a user who has a keyboard, or without one.</summary>
internal sealed class PlayedMatch : IDisposable
{
    /// <param name="playsItself">Whether the engine decides for the user's athlete, too.</param>
    public PlayedMatch(bool playsItself = false)
    {
        Game.UntilStarted();
        Game.StartMatch(playsItself);
    }

    public TestClient Game { get; } = new();

    public IMatchModule Match => Game.Module<IMatchModule>();

    public IMatchTimerModule Timer => Game.Module<IMatchTimerModule>();

    public IMatchActorsModule Actors => Game.Module<IMatchActorsModule>();

    /// <summary>The pitch as athletes see it.</summary>
    public IMatchActorsModuleInternal Pitch => (IMatchActorsModuleInternal)Actors;

    public GBMatchBallActor Ball => Game.World.All<GBMatchBallActor>()[^1];

    /// <summary>A match can be handed over to the user at any time.</summary>
    public bool PlaysItself
    {
        get => Game.Module<IMatchAutoplayModule>().IsAutoPlayEnabled;
        set => ((MatchAutoplayModule)Game.Module<IMatchAutoplayModule>()).IsAutoPlayEnabled = value;
    }

    public bool IsIn(MatchState state) => Game.Root.Controllers.Get<IMatchStateProvider>().IsInState(state);

    public void Step() => Game.Step();

    public PlayedMatch Hold(params Key[] keys) => Feed(keys, isDown: true);

    public PlayedMatch LetGo(params Key[] keys) => Feed(keys, isDown: false);

    public PlayedMatch Tap(Key key) => Hold(key).LetGo(key);

    /// <summary>A pass of which the receiver does not hear: the engine lets go of the ball, and it lies there, or stays at the foot.</summary>
    public void ReleaseBall(bool isPlayed = true) => Game.Do(() =>
    {
        var pass = Match.DecideActionForButtonPress(Match.GetBallData().HolderID!, UserInputAction.Pass, pressSeconds: 0.1f)!;
        Match.ExecuteIntent(pass);
        Match.ExecuteAction(pass);
        if (isPlayed)
        {
            Ball.DetachBallFromAthlete();
        }
    });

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
