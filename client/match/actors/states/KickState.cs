using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Bridge;
using Scene.Animation;

namespace Client.Match.Actors.States;

/// <summary>
/// Shoots, or clears the ball. The goalkeeper's answer is known before the ball leaves the foot: it decides whether the ball flies into
/// the goal or against the frame.
/// </summary>
public sealed class KickState : PlayBallState<KickStateParameters>
{
    private IGKSaveExternalState? _goalieState;
    private ExecuteActionOutcome _desiredOutcome;
    private BallMovementData? _flight;
    private Vector3 _target;

    public override ActionState State => ActionState.Kick;

    protected override string Animation => "Kick";

    protected override Vector3 Target => _target;

    private bool IsCrossbar => _desiredOutcome == ExecuteActionOutcome.Crossbar;

    // A shot is seen through.
    public override bool CanForceExit() => false;

    protected override void OnEnterInternal()
    {
        _flight = null;
        _goalieState = _module.GetBallReceiver() is { } receiver ? _states.GetState<IGKSaveExternalState>(receiver) : null;
        _desiredOutcome = _goalieState?.DesiredOutcome ?? ExecuteActionOutcome.None;
        base.OnEnterInternal();
        Aim(_cachedStateActionData!);
    }

    protected override void OnSwing()
    {
        _flight = CreateShot();
        _goalieState?.Init(_flight, Parameters.BallContactDelay);
    }

    protected override void Release()
    {
        _ball.DetachBallFromAthlete();
        _ball.MoveBallToPosition(_flight!, reportLoose: !IsCrossbar);
    }

    /// <summary>A shot against the frame comes back, unless somebody was in its way.</summary>
    protected override bool IsBallAway()
    {
        if (!IsCrossbar || !_ball.IsFree() || _ball.BallMovementData != _flight)
        {
            return true;
        }

        if (_ball.IsMoving())
        {
            return false;
        }

        Parameters.CrossbarDeflection.Play(_ball, _module, -_flight!.Forward);
        _module.PlayCameraShake();
        return true;
    }

    protected override void OnAbandoned() => _module.OnInterceptSuccess();

    private void Aim(StateActionData action)
    {
        var side = _module.GetAthleteData(_athlete.ID)!.Side;
        var isShot = IsCrossbar || _desiredOutcome == ExecuteActionOutcome.OutOfField || _module.IsGateTile(action.To);
        _target = IsCrossbar ? _module.GetCrossbarTarget(action.To, side.Opponent(), Parameters.ShotLayer).Position
            : isShot ? _module.GetGoalTarget(action.To, Parameters.ShotLayer, side.Opponent()).Position
            : action.TargetPosition;
        if (isShot)
        {
            _module.ReportShot(side);
        }

        if (action.GPEAction.IsSkill())
        {
            _module.CheckForGoldenMoment(_athlete.DistanceTo(_target), side, Parameters.BallContactDelay);
        }
    }

    /// <summary>Heights of the flight's data count from the straight line between foot and target.</summary>
    private BallMovementData CreateShot()
    {
        var flight = CreateFlight();
        var (from, rise) = (flight.StartPosition.Y, flight.TargetPosition.Y - flight.StartPosition.Y);
        flight.HeightCurve = new Curve([.. flight.HeightCurve.Keys.Select(key => new CurveKey(
            key.Time, key.Value + from + (rise * key.Time), key.InSlope + rise, key.OutSlope + rise))]);
        return flight;
    }
}
