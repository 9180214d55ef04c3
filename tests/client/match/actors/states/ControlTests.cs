/*
 * Presses keys in a match and counts the steps until ball or figure answers. Until does the
 * counting: it steps the match, returns the number of steps and fails if nothing comes. xUnit
 * creates the class anew for each test, so each has a match of its own, released by Dispose.
 */
using System.Numerics;
using Client.Match;
using Scene.Input;

namespace Tests.Client.Match.Actors.States;

/// <summary>From a key to the figure, in steps of a sixtieth of a second.</summary>
public sealed class ControlTests : IDisposable
{
    private readonly PlayedMatch _match = new();

    /// <summary>
    /// Asked anew each time, since a pass changes the selection. Tests that follow one athlete keep
    /// his id in a local.
    /// </summary>
    private string Selected => _match.Pitch.GetSelectedAthlete()!;

    private Vector3 Position => _match.Pitch.GetPositionData(Selected).Position;

    public void Dispose() => _match.Dispose();

    [Fact]
    public void The_figure_answers_at_once()
    {
        var kicker = Selected;
        _match.Tap(Key.J);
        Assert.InRange(Until(() => _match.Ball.IsFree()), 0, 24);
        Until(() => _match.Pitch.GetAthleteWithBall() != null);
        Assert.NotEqual(kicker, Selected);
        _match.Game.Step(20);

        foreach (var (key, way) in new[] { (Key.D, 1f), (Key.A, -1f) })
        {
            var start = Position;
            _match.Hold(key);
            // Multiplying by way lets one comparison serve both directions: with A, X going from 5
            // to 4.9 gives -0.1 times -1, which is above 0.
            Assert.InRange(Until(() => (Position.X - start.X) * way > 0f), 0, 4);
            _match.Game.Step(10);
            // UnitZ turned by the rotation is where the figure looks; 0.95 allows about 18 degrees
            // off the way it runs.
            Assert.True(Vector3.Transform(Vector3.UnitZ, _match.Pitch.GetPositionData(Selected).Rotation).X * way > 0.95f, "turned");
            Assert.Equal(start.Z, Position.Z, 2);

            _match.LetGo(key);
            // It has 11 steps to come to rest; after that its position may not change at all.
            _match.Game.Step(11);
            var rest = Position;
            _match.Game.Step(5);
            Assert.Equal(rest, Position);
        }

        _match.Tap(Key.L);
        Assert.InRange(Until(() => _match.Ball.IsFree()), 0, 26);
    }

    [Fact]
    public void A_tackle_shows_something_even_when_the_ball_is_out_of_reach_and_gives_the_stick_back()
    {
        // The match plays itself only until an opponent has the ball after the kick-off. J, which
        // passes in the other test, then makes the selected athlete tackle.
        _match.PlaysItself = true;
        Until(() => !_match.Pitch.IsKickOffState && _match.Pitch.GetAthleteWithBall() is { } holder
            && _match.Pitch.GetAthleteData(holder)!.Side == TeamSide.Away);
        _match.PlaysItself = false;
        var tackler = Selected;

        _match.Tap(Key.J);
        Assert.InRange(Until(() => _match.Pitch.GetCurrentState(tackler) == ActionState.Tackle), 0, 5);
        Assert.InRange(Until(() => _match.Pitch.GetCurrentState(tackler) != ActionState.Tackle), 0, 54);
    }

    /// <summary>
    /// Returns 0 if the condition already holds, and gives up after 3600 steps, a minute of the
    /// game.
    /// </summary>
    private int Until(Func<bool> condition)
    {
        var steps = 0;
        for (; !condition(); steps++)
        {
            Assert.True(steps < 3600, "Never came.");
            _match.Step();
        }

        return steps;
    }
}
