using System.Numerics;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Field;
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

    [Theory]
    [InlineData(0f, -11f, 0f, -14f, true, 0f, -11.5f)]
    [InlineData(0f, -12.3f, 0f, -14f, true, 0f, -12.3f)] // Who gets the ball beside the line is not moved away from it.
    [InlineData(26f, 5f, 28f, 5f, true, 26f, 5f)]
    [InlineData(26f, 0f, 28f, 0f, true, 27f, 0f)] // Between the posts the ball may cross the line,
    [InlineData(26f, 0f, 28f, 0f, false, 26f, 0f)] // but not with a goalkeeper.
    public void Nobody_runs_over_the_lines_with_the_ball(
        float fromX, float fromZ, float toX, float toZ, bool mayEnterGoal, float x, float z) => Assert.Equal(
        new Vector3(x, 0f, z),
        _match.Game.Module<IFieldModule>().KeepInPlay(new Vector3(fromX, 0f, fromZ), new Vector3(toX, 0f, toZ), mayEnterGoal));

    [Fact]
    public void A_goalkeeper_stays_in_his_box()
    {
        _match.KickOff();
        _match.Game.Do(() => _match.Match.SetGoalieSave(TeamSide.Home));
        var keeper = _match.Match.GetAthletesData().Find(athlete => athlete is { Side: TeamSide.Home, Role: AthleteRole.Goalkeeper })!;
        _match.Game.Until(() => _match.Holder == keeper.ID && _match.Selected == keeper.ID);
        _match.Hold(Key.D);
        _match.Step(3 * 60);

        var place = _match.Actors.GetPositionData(keeper.ID).Position.X;
        Assert.InRange(place, -PitchLayout.HalfLength, -PitchLayout.HalfLength + 10f);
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
