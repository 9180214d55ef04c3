/*
 * Gives athlete actions one fixed course and offers subclasses helpers that change the ball and
 * report it. Execute checks the cooldown and HasApplyPrerequisites, runs Apply, and finishes in
 * OnResolve or OnFailure. Events gather on the blackboard and are returned only on success.
 * Nothing is rolled back here, so what Apply has changed on the board before it fails remains.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>
/// Carries out one athlete action, always in the same order: cooldown, the action's own checks, the action itself,
/// and only after a success the stamina, the buffs and the cooldown that it costs.
/// </summary>
public abstract class ActionExecute<T, TBlackboard>(ActionExecutionManager manager, TBlackboard blackboard) : IActionExecute
    where T : AthleteActionData
    where TBlackboard : ActionBlackboard<T>
{
    protected static readonly GPEResult<bool> Passed = GPEResult.Resolve(true);

    protected TBlackboard Blackboard { get; } = blackboard;

    protected ActionExecutionManager ExecuteManager { get; } = manager;

    protected AthleteData Self => Blackboard.Self;

    protected BoardData Board => Blackboard.Board;

    protected AthleteAction Action => Blackboard.Action;

    protected TossContext TossContext => ExecuteManager.Context;

    protected AthleteActionEventFactory EventFactory => new(TossContext);

    public GPEResult<List<BoardEvent>> Execute()
    {
        // The ?? operator stops at the first error, so Apply does not run during a cooldown or
        // after a failed check.
        var error = HasPrerequisites().Error ?? Apply().Error;

        return error is null ? OnResolve() : OnFailure(error.Code, error.Message);
    }

    protected GPEResult<bool> HasPrerequisites() =>
        Blackboard.HasActionCooldown()
            ? GPEResult.Failure<bool>(GPEErrorCode.ActionOnCooldown, $"Action {Action.Id} is on cooldown")
            : HasApplyPrerequisites();

    protected virtual GPEResult<bool> HasApplyPrerequisites() => Passed;

    protected abstract GPEResult<bool> Apply();

    protected virtual GPEResult<List<BoardEvent>> OnResolve()
    {
        // Comes first because it returns the buffs that AddSelfBuffs then grants. An override that
        // needs the complete events, as in ActionCollisionExecute, calls this base method before
        // its own work.
        var earned = Blackboard.HandleStamina();
        Blackboard.AddEvents(ActionBuffsFactory.Use(ExecuteManager, Board).AddSelfBuffs(Self, earned, Action.Type));
        Blackboard.AddActionCooldown();

        return GPEResult.Resolve(Blackboard.Events);
    }

    protected GPEResult<List<BoardEvent>> OnFailure(GPEErrorCode code, string message) =>
        GPEResult.Failure<List<BoardEvent>>(code, message);

    protected TEvent AddBoardEvent<TEvent>(TEvent boardEvent)
        where TEvent : BoardEvent
    {
        Blackboard.AddEvent(boardEvent);

        return boardEvent;
    }

    /// <summary>The athlete who opened the challenge that is contested now.</summary>
    protected AthleteData? Origin(ChallengeActionType challengeType) =>
        TossContext.GetChallenge(challengeType, out var challenge) ? Board.GetAthlete(challenge.OriginAthleteId) : null;

    protected void UpdateHolderBallMove()
    {
        // When the athlete does not hold the ball, no ball event arises.
        if (Blackboard.IsHeldBySelf())
        {
            AddBoardEvent(TossContext.CreateBallMoveEvent(Board.Ball, Action.To, InTransitionType.None));
        }
    }

    protected void SetSelfBallPossession()
    {
        // Possession changes before the event is made from the ball. The ball goes to where the
        // athlete stands, not to Action.To.
        Board.SetPossession(Self);
        AddBoardEvent(TossContext.CreateBallMoveEvent(Board.Ball, Self.Cords, InTransitionType.None));
    }

    protected BallEvent SetBallTransition()
    {
        Board.Ball.InTransition();
        // Only PassLofted is Lofted; every other action type counts as Grounded.
        var transition = Action.Type == AthleteActionType.PassLofted ? InTransitionType.Lofted : InTransitionType.Grounded;

        return AddBoardEvent(TossContext.CreateBallMoveEvent(Board.Ball, Action.To, transition));
    }

    protected BallEvent SetBallDeflect(Vector2 from)
    {
        Board.Ball.Deflect(Self.Side);

        return AddBoardEvent(TossContext.CreateBallDeflectEvent(from, Self.Cords, Self.Side, Self.Id));
    }

    protected BallEvent SetBallCrossbarDeflect(Vector2 from)
    {
        // Sets the state directly instead of calling Ball.Deflect, so Self.Side reaches the event
        // but is not handed to the ball.
        Board.Ball.State = BallState.Loose;

        return AddBoardEvent(TossContext.CreateBallCrossbarEvent(from, Self.Cords, Self.Side, Self.Id));
    }
}
