using System.Numerics;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States;

/// <summary>A loose ball lies within reach.</summary>
/// <param name="athlete">Who may pick it up.</param>
/// <param name="ball">The ball.</param>
/// <param name="module">Knows whose the ball is.</param>
/// <param name="distance">The reach, in units of the world.</param>
public sealed class PickupBallCondition(
    IAthleteStateProvider athlete, GBMatchBallActor ball, IMatchActorsModuleInternal module, float distance)
    : IStateCondition
{
    public string Name => "Ball Pickup Available";

    // The cheap questions first: every athlete asks in every step.
    public bool IsTrue() =>
        !ball.IsMoving()
        && Vector3.DistanceSquared(athlete.Transform.Position, ball.Transform.Position) < distance * distance
        && module.GetAthleteWithBall() is null
        && module.IsBallLoose
        && !IsOnItsWayToSomebody()
        && !ball.IsAttachedTo(athlete.SceneObject)
        && (module.CanStart(ActionState.PickUpBall) || module.GetAthleteData(athlete.ID)?.Side == TeamSide.Away);

    // A goalkeeper who has let a shot bounce off leaves the ball to the quickest of the others.
    private bool IsOnItsWayToSomebody() =>
        module.GetBallReceiver() is { } receiver && module.GetAthleteData(receiver)?.Role != AthleteRole.Goalkeeper;
}
