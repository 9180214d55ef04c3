using System.Numerics;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Selection;
using Client.Match.Sequence;
using Client.Match.Setup;
using Client.Match.Timer;
using Scene.Input;
using Scene.Rendering;

namespace Tests.Client.Match;

/// <summary>The whole game in a match, with a user who has a keyboard, or without one.</summary>
internal sealed class PlayedMatch : IDisposable
{
    /// <param name="playsItself">Whether the engine decides for the user's athlete, too.</param>
    /// <param name="seed">Of all that the server draws: another one gives another match.</param>
    public PlayedMatch(bool playsItself = false, int seed = 1)
    {
        Game = new TestClient(serverOptions: options => options with { Random = new Random(seed) });
        Game.UntilStarted();
        Game.StartMatch(playsItself);
    }

    public TestClient Game { get; }

    public IMatchModule Match => Game.Module<IMatchModule>();

    public IMatchTimerModule Timer => Game.Module<IMatchTimerModule>();

    public IMatchActorsModule Actors => Game.Module<IMatchActorsModule>();

    /// <summary>The pitch as athletes see it.</summary>
    public IMatchActorsModuleInternal Pitch => (IMatchActorsModuleInternal)Actors;

    public string Selected => Game.Module<IMatchSelectionModule>().SelectedActor!.ID;

    public string? Holder => Match.GetBallData().HolderID;

    public Vector3 BallPlace => Actors.GetBallPositionData().Position;

    public GBMatchBallActor Ball => Game.World.All<GBMatchBallActor>()[^1];

    public bool IsIn(MatchState state) => Game.Root.Controllers.Get<IMatchStateProvider>().IsInState(state);

    public void Step(int count = 1) => Game.Step(count);

    public int StepsUntil(Func<bool> condition, int most = 300)
    {
        for (var steps = 0; ; steps++)
        {
            if (condition())
            {
                return steps;
            }

            Assert.True(steps < most, "Nothing happens.");
            Game.Step();
        }
    }

    public PlayedMatch Hold(params Key[] keys) => Feed(keys, isDown: true);

    public PlayedMatch LetGo(params Key[] keys) => Feed(keys, isDown: false);

    public PlayedMatch Tap(Key key) => Hold(key).LetGo(key);

    /// <summary>The user has the ball at the end of it.</summary>
    public void KickOff()
    {
        Tap(Key.J);
        StepsUntil(() => Holder is null);
        StepsUntil(() => Holder is not null);
        Assert.Equal(Selected, Holder);

        // New buttons take no presses that were meant for the old ones.
        Game.Step(10);
    }

    /// <summary>An opponent has the ball at the end of it. His side has just kicked off, so everybody is still near his place.</summary>
    public void LoseBall()
    {
        Game.Do(() =>
        {
            Ball.Transform.Position = Vector3.UnitX * PitchLayout.HalfLength;
            _ = Game.Module<IGoalHandler>().HandleGoal(Match.GetAthleteData(Selected)!);
        });
        StepsUntil(() => Match.IsKickOffState && IsWithOpponent(), most: 900);
        StepsUntil(() => !Match.IsKickOffState && IsWithOpponent(), most: 900);

        // New buttons take no presses that were meant for the old ones, and a switch that the game has just made is the user's, too.
        var (selected, steps) = (Selected, 0);
        StepsUntil(() =>
        {
            (selected, steps) = (Selected, Selected == selected ? steps + 1 : 0);
            return steps > 18;
        });
    }

    /// <summary>From then on only the user decides anything.</summary>
    public void GiveBall(string athleteId, Vector3 place)
    {
        Actors.StopActors();
        var board = Game.Module<IEngineHandler>().Control.Board;
        board.SetPossession(board.Athletes[athleteId]);
        Match.RefreshBoard();
        Match.UpdateAthletePosition(athleteId, Pitch.GetClosestTileTo(place), rotation: 0);
        Actors.RepositionActors();
    }

    public bool IsWithOpponent() => Holder is { } holder && Match.GetAthleteData(holder)!.Side == TeamSide.Away;

    /// <summary>A pass the receiver does not hear of: the engine lets go of the ball, and it lies there, or stays at the foot.</summary>
    public void ReleaseBall(bool isPlayed = true)
    {
        // The kick-off may still be on its way.
        StepsUntil(() => Holder is not null);
        Game.Do(() =>
        {
            var pass = Match.DecideActionForButtonPress(Holder!, UserInputAction.Pass, pressSeconds: 0.1f)!;
            Match.ExecuteIntent(pass);
            Match.ExecuteAction(pass);
            if (isPlayed)
            {
                Ball.DetachBallFromAthlete();
            }
        });
    }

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
