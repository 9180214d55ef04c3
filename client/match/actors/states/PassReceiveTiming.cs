using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Time;

namespace Client.Match.Actors.States;

/// <summary>Counts down the flight of a pass for its receiver. How long it lasts is known when the ball leaves the foot.</summary>
internal sealed class PassReceiveTiming(IAthleteStateProvider athlete, IMatchActorsModuleInternal module)
{
    private float _wholeDuration;
    private float _ballFlightDuration;
    private bool _waitingForBall;

    /// <summary>Seconds until the ball is there, or for a high one until the athlete has turned to it.</summary>
    public float ReceiveDuration { get; private set; }

    public void Begin(BallMovementData flight, Vector3 point, bool isHigh, PassReceiveParameters parameters)
    {
        _waitingForBall = true;
        _wholeDuration = _ballFlightDuration = GetBallFlightDuration(flight);
        ReceiveDuration = isHigh ? GetChestReceiveDuration(point, parameters) : _ballFlightDuration;
    }

    /// <summary>Whether the athlete stands ready where a high pass comes down before the ball does.</summary>
    public bool IsHighTrajectoryPossible(BallMovementData flight, PassReceiveParameters parameters) =>
        GetChestRunDuration(flight.TargetPosition, parameters) + GetChestReceiveDuration(flight.TargetPosition, parameters)
            <= GetBallFlightDuration(flight);

    /// <summary>A step of a high ball's flight, until nothing is left of it but the time for the turn.</summary>
    public bool WaitForBall(float seconds)
    {
        _waitingForBall &= _ballFlightDuration > ReceiveDuration;
        if (_waitingForBall)
        {
            _ballFlightDuration -= seconds;
        }

        return _waitingForBall;
    }

    /// <summary>How much of the flight's last seconds is over, 0 to 1. Of a shorter flight, all counts.</summary>
    public float PassedOfLast(float seconds) =>
        1f - Math.Clamp(ReceiveDuration / Math.Clamp(_wholeDuration, GameTime.StepSeconds, seconds), 0f, 1f);

    public void Advance(float seconds) => ReceiveDuration -= seconds;

    private static float GetBallFlightDuration(BallMovementData flight) =>
        Vector3.Distance(flight.StartPosition, flight.TargetPosition) / flight.Speed;

    private float GetChestRunDuration(Vector3 point, PassReceiveParameters parameters) => athlete.DistanceTo(point) / parameters.Speed;

    /// <summary>The time for the turn from the run to the ball.</summary>
    private float GetChestReceiveDuration(Vector3 point, PassReceiveParameters parameters)
    {
        var toBall = (athlete.Ball.Transform.Position - point).FlattenY();
        var angle = Math.Abs(AthleteMotion.AngleBetween(athlete.GetDirectionTo(point), toBall));
        return (angle / parameters.RotationSpeed * module.AverageDeltaTime) + parameters.ChestMoveDelay;
    }
}
