using Client.Core.Tools;
using static Client.Match.Actors.States.MoveState;

namespace Client.Match.Actors.States;

/// <summary>Decides how an athlete gets to where he is to go: with his eyes ahead or on the ball, and whether he turns round for it.</summary>
internal sealed class MoveDecision(IAthleteStateProvider athlete, IMatchActorsModuleInternal module, MoveDirections directions)
{
    private bool HasBall => module.GetAthleteWithBall() == athlete.ID;

    /// <param name="requested">What the athlete is to do now.</param>
    /// <param name="current">What he is doing.</param>
    /// <param name="parameters">How he is doing it.</param>
    public Behavior DecideBehavior(StateActionData requested, StateActionData? current, MoveStateParameters? parameters) =>
        ShouldDoExhausted(requested) ? Behavior.Exhausted
        : ShouldDoStop(requested) ? Behavior.Stop
        : ShouldDoBackToForward(requested, current, parameters) ? Behavior.BackToForward
        : ShouldDo4Directions(requested, parameters) ? Behavior.Move4Directions
        : ShouldDoForwardToForward(requested, current, parameters) ? Behavior.ForwardToForward
        : ShouldMoveForward(requested, parameters) ? Behavior.MoveForward
        : Behavior.Undecided;

    /// <summary>In degrees, from one way to another.</summary>
    public float GetTurn(StateActionData from, StateActionData to) => Math.Abs(AthleteMotion.AngleBetween(
        athlete.GetDirectionTo(from.TargetPosition), athlete.GetDirectionTo(to.TargetPosition)));

    private static bool ShouldDoExhausted(StateActionData requested) =>
        requested.GPEAction?.Id.Contains("exhausted", StringComparison.Ordinal) == true;

    private static bool ShouldDoStop(StateActionData requested) => requested.GPEAction?.Id == MatchActorsData.StopActionId;

    private bool ShouldDoBackToForward(StateActionData requested, StateActionData? current, MoveStateParameters? parameters) =>
        ShouldDo4Directions(requested, parameters)
        && current?.Parameters is MoveStateParameters { HasDirectionTransition: true }
        && directions.Current == MoveDirection.Back
        && directions.GetDirectionType(athlete.GetDirectionTo(requested.TargetPosition)) == MoveDirection.Forward;

    private bool ShouldDo4Directions(StateActionData requested, MoveStateParameters? parameters) =>
        !HasBall && parameters is { IsLookAtBall: true, MaxTiles: var most } && GetTilesToBall(requested) <= most;

    private bool ShouldDoForwardToForward(StateActionData requested, StateActionData? current, MoveStateParameters? parameters) =>
        current?.Parameters is MoveStateParameters { HasDirectionTransition: true, ForwardRotationMinAngle: var smallest }
        && ShouldMoveForward(current, parameters)
        && GetTurn(current, requested) >= smallest;

    private bool ShouldMoveForward(StateActionData action, MoveStateParameters? parameters) =>
        HasBall || parameters is not { IsLookAtBall: true, MaxTiles: var most } || GetTilesToBall(action) >= most;

    private int GetTilesToBall(StateActionData action) =>
        (int)MathF.Round((module.GetClosestTileTo(athlete.Ball.Transform.Position) - action.From).ToVector2().Length());
}
