using System.Numerics;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Bridge;
using Scene.Input;
using Scene.Rendering;
using AthleteAction = Engine.Board.AthleteAction;
using AthleteActionType = Engine.Board.AthleteActionType;

namespace Tests.Client.Match;

/// <summary>What somebody learns who only ever runs on with the ball.</summary>
public sealed class LinesTests : IDisposable
{
    private readonly PlayedMatch _match = new();

    public void Dispose() => _match.Dispose();

    [Fact]
    public void Whoever_is_led_along_a_touch_line_keeps_the_ball_in()
    {
        _match.KickOff();
        _match.Hold(Key.S).Step(240);
        _match.Hold(Key.D).Step(60);

        Assert.False(_match.Match.IsOut);
        Assert.InRange(_match.BallPlace.Z, -PitchLayout.HalfWidth, PitchLayout.HalfWidth);
    }

    [Theory]
    [InlineData(Key.D, 1f, -8f)] // Beside the posts.
    [InlineData(Key.A, -1f, 1f)] // The own goal.
    public void Where_there_is_nothing_to_score_nobody_leads_the_ball_over_the_goal_line(Key key, float end, float z)
    {
        _match.KickOff();
        _match.Game.Do(() => _match.GiveBall(_match.Selected, new Vector3(end * (PitchLayout.HalfLength - 4f), 0f, z)));
        _match.Hold(key).Step(120);

        Assert.InRange(end * _match.BallPlace.X, PitchLayout.HalfLength - 1f, PitchLayout.HalfLength);
    }

    /// <summary>Against a line the engine calls running and standing by the same name.</summary>
    [Fact]
    public void A_run_that_is_called_like_the_rest_before_it_is_not_lost_with_it()
    {
        _match.KickOff();
        var athlete = _match.Match.GetAthleteData(_match.Selected)!;
        var actions = _match.Game.Root.Factories.Get<IActionFactory>();
        var hold = new AthleteAction("core:hold", level: 1, AthleteActionType.Hold, athlete.ID, athlete.Cords.ToVector2());
        Start(ActionState.Idle);
        Assert.Equal(ActionState.Idle, _match.Pitch.GetCurrentState(athlete.ID));

        Start(ActionState.Move);
        Assert.Equal(ActionState.Move, _match.Actors.GetCurrentAction(athlete.ID)?.State);

        void Start(ActionState state)
        {
            _match.Game.Do(() => _match.Actors.StartAction(
                actions.Create(state, athlete.ID, athlete.Cords, athlete.Cords, hold, range: 0f), Vector3.Zero));
            _match.Game.Step();
        }
    }
}
