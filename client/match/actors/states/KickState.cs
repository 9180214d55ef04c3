using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Bridge;
using Scene.Animation;

namespace Client.Match.Actors.States;

/// <summary>A shot as those see it who wait for it.</summary>
public interface IExternalKickState : IExternalState
{
    /// <summary>Whether the ball has left the foot.</summary>
    bool BallMoveInitiated { get; }
}

/// <summary>
/// Shoots, or clears the ball. The goalkeeper's answer is known before the ball leaves the foot: it decides whether the ball flies into
/// the goal or against the frame.
/// </summary>
public sealed class KickState : PlayBallState<KickStateParameters>, IExternalKickState
{
    private IGKSaveExternalState? _goalieState;
    private ExecuteActionOutcome _desiredOutcome;
    private BallMovementData? _kickedBallMoveData;
    private Vector3 _targetBallPosition;

    public override ActionState State => ActionState.Kick;

    protected override string DefaultSkillTrigger => "Kick";

    protected override Vector3 Target => _targetBallPosition;

    private bool IsCrossbar => _desiredOutcome == ExecuteActionOutcome.Crossbar;

    // A shot is seen through.
    public override bool CanForceExit() => false;

    protected override void OnEnterInternal()
    {
        _kickedBallMoveData = null;
        _goalieState = _module.GetBallReceiver() is { } receiver ? _states.GetState<IGKSaveExternalState>(receiver) : null;
        _desiredOutcome = _goalieState?.DesiredOutcome ?? ExecuteActionOutcome.None;
        base.OnEnterInternal();
        Aim(_cachedStateActionData!);
    }

    protected override void InitBallData()
    {
        _kickedBallMoveData = CreateBallData();
        _goalieState?.Init(_athlete.ID, _kickedBallMoveData);
    }

    protected override void InitiateBallMove()
    {
        _ball.DetachBallFromAthlete();
        _ball.MoveBallToPosition(_kickedBallMoveData!, reportLoose: !IsCrossbar, arrived: IsCrossbar ? TriggerCrossbarDeflect : null);
    }

    protected override void OnAbandoned() => _module.OnInterceptSuccess();

    private void Aim(StateActionData action)
    {
        var side = _module.GetAthleteData(_athlete.ID)!.Side;
        var isShot = IsCrossbar || _desiredOutcome == ExecuteActionOutcome.OutOfField || _module.IsGateTile(action.To);
        _targetBallPosition = IsCrossbar ? _module.GetCrossbarTarget(action.To, side.Opponent(), Parameters.ShotLayer).Position
            : isShot ? _module.GetGoalTarget(action.To, Parameters.ShotLayer, side.Opponent()).Position
            : action.TargetPosition;
        if (isShot)
        {
            _module.ReportShot(side);
        }

        if (action.GPEAction.IsSkill())
        {
            // The square of the distance counts: a shot from half as far is a quarter of a moment.
            var length = action.DistanceFromMax(_athlete.Transform.Position) * action.Range;
            _module.CheckForGoldenMoment(length, side, Parameters.BallContactDelay);
        }
    }

    private BallMovementData CreateBallData()
    {
        var template = Parameters.BallMovements.BallMovementDataFor(_cachedStateActionData!.DistanceFromMax(_athlete.Transform.Position));
        var start = _ball.Transform.Position;
        return new BallMovementData(template)
        {
            StartPosition = start,
            TargetPosition = _targetBallPosition,
            HeightCurve = RemapHeightCurve(template.HeightCurve, start.Y, _targetBallPosition.Y),

            // Nothing slows a ball down that is to come back from the frame.
            SpeedCurve = IsCrossbar ? Curve.Constant(1f) : template.SpeedCurve,
        };
    }

    /// <summary>Heights of the flight's data count from the straight line between foot and target.</summary>
    private static Curve RemapHeightCurve(Curve heights, float start, float target)
    {
        var rise = target - start;
        return new Curve([.. heights.Keys.Select(key => new CurveKey(
            key.Time, key.Value + start + (rise * key.Time), key.InSlope + rise, key.OutSlope + rise))]);
    }

    /// <summary>The ball comes back into play from post or bar.</summary>
    private void TriggerCrossbarDeflect()
    {
        const string PostSound = "post";

        BallDeflection.Send(_ball, _module, GetCrossbarDeflectPosition(), GetCrossbarBallData());
        _module.PlaySound(PostSound);
        _module.PlayCameraShake();
    }

    private Vector3 GetCrossbarDeflectPosition()
    {
        var distance = _module.Chance.Between(Parameters.MinCrossbarDeflectDistance, Parameters.MaxCrossbarDeflectDistance);
        var way = Vector3.Reflect(_kickedBallMoveData!.Forward, GetDeflectNormal()) with { Y = 0f };
        return _ball.Transform.Position + (Vector3.Normalize(way) * distance);
    }

    private BallMovementData GetCrossbarBallData() => Parameters.IsHigh ? Parameters.AerialDeflectData : Parameters.GroundedDeflectData;

    /// <summary>The frame is round: what hits it far from the middle goes off to the side.</summary>
    private Vector3 GetDeflectNormal()
    {
        var shift = _ball.Transform.Position.X > 0f ? -1f : 1f;
        return Vector3.Normalize(_ball.Transform.Position.FlattenY().AddAll(shift));
    }
}
