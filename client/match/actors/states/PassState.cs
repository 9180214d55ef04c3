using System.Numerics;
using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States;

/// <summary>A pass as those see it who wait for it.</summary>
public interface IExternalPassState : IExternalState
{
    /// <summary>Whether the ball has left the foot.</summary>
    bool BallMoveInitiated { get; }

    PassTrajectory DesiredTrajectory { get; }

    /// <summary>Where the passer stood when the pass began.</summary>
    Vector3 StartingPosition { get; }

    /// <summary>Whoever receives the ball cannot take it as it was meant.</summary>
    void OverrideTrajectory(PassTrajectory trajectory);
}

/// <summary>Plays the ball to a teammate, or into space when nobody is there to take it.</summary>
public sealed class PassState : PlayBallState<PassStateParameters>, IExternalPassState
{
    public override ActionState State => ActionState.Pass;

    public PassTrajectory DesiredTrajectory { get; private set; }

    public Vector3 StartingPosition { get; private set; }

    protected override string DefaultSkillTrigger => "Pass";

    protected override Vector3 Target => _cachedStateActionData!.TargetPosition;

    public void OverrideTrajectory(PassTrajectory trajectory) => DesiredTrajectory = trajectory;

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();

        // A high ball into space would only be late.
        var isForNobody = Parameters.IsHigh && _module.GetBallReceiver() == null;
        DesiredTrajectory = isForNobody ? PassTrajectory.AerialLow : Parameters.DesiredTrajectory;
        StartingPosition = _athlete.Transform.Position;
    }

    protected override void InitiateBallMove()
    {
        var receiver = _module.GetBallReceiver() is { } athlete ? _states.GetState<IPassReceiveExternalState>(athlete) : null;
        receiver?.Init(GetMoveData());
        var flight = GetMoveData();
        if (receiver == null)
        {
            // Nobody takes it out of the air: it comes down at its target.
            var last = flight.HeightCurve.Keys.Count - 1;
            flight.HeightCurve = flight.HeightCurve.With(last, flight.HeightCurve.Keys[last] with { Value = 0f });
        }

        _ball.DetachBallFromAthlete();
        _ball.MoveBallToPosition(flight, reportLoose: receiver == null);
    }

    // A pass costs no pace: whoever plays a one-two is already on the way to its second half.
    protected override float RunOn(Vector3 heading, float speed)
    {
        _athlete.MoveToDirection(heading, speed);
        return speed;
    }

    private BallMovementData GetMoveData()
    {
        var movements = DesiredTrajectory == PassTrajectory.AerialHigh ? Parameters.AerialHighBallMovements : Parameters.BallMovements;
        var share = _cachedStateActionData!.DistanceFromMax(_athlete.Transform.Position);
        return new BallMovementData(movements.BallMovementDataFor(share))
        {
            StartPosition = _ball.Transform.Position,
            TargetPosition = Target,
        };
    }
}
