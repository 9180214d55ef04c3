using System.Numerics;

namespace Client.Match.Actors.States;

/// <summary>Plays the ball to a teammate, or into space when nobody is there to take it.</summary>
public sealed class PassState : PlayBallState<PassStateParameters>
{
    public override ActionState State => ActionState.Pass;

    protected override string Animation => "Pass";

    protected override Vector3 Target => _cachedStateActionData!.TargetPosition;

    protected override void Release()
    {
        var receiver = _module.GetBallReceiver() is { } athlete ? _states.GetState<IPassReceiveExternalState>(athlete) : null;
        var flight = CreateFlight();

        // Nobody is there in time to take a high ball out of the air: it comes down at the place.
        if (Parameters.IsHigh && receiver?.IsThereBefore(flight) != true)
        {
            var last = flight.HeightCurve.Keys.Count - 1;
            flight.HeightCurve = flight.HeightCurve.With(last, flight.HeightCurve.Keys[last] with { Value = 0f });
        }

        _ball.DetachBallFromAthlete();
        _ball.MoveBallToPosition(flight, reportLoose: receiver == null);
        receiver?.Init(flight);
    }
}
