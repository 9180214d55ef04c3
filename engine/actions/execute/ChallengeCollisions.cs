using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>Completes an intent when the presentation reports the contact with the ball.</summary>
public abstract class ActionCollisionExecute<TIntent>(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionExecute<CollisionActionData, CollisionActionBlackboard<CollisionActionData>>(
        manager, manager.GetCollisionActionBlackboard<CollisionActionData>(props))
    where TIntent : IntentChallengeEvent
{
    protected AthleteActionType IntentType { get; } = intentType;

    protected ChallengeActionType ChallengeType => Blackboard.ActionData.ChallengeType;

    /// <summary>What the athlete intended must still belong to an open contest: another athlete may have been quicker.</summary>
    protected override GPEResult<bool> Apply()
    {
        if (TossContext.FindActiveAthleteAction<TIntent>(Self.Id, IntentType, ChallengeType) is not { } intent)
        {
            return GPEResult.Failure<bool>(
                GPEErrorCode.ChallengeNotFound, $"Can't find {IntentType} event for {Self.Id} collision");
        }

        if (!TossContext.GetChallenge(intent.ChallengeType, out var challenge))
        {
            return GPEResult.Failure<bool>(GPEErrorCode.NotFound, $"Can't find active event for {Self.Id} collision");
        }

        Collide(intent, new ActionEventPayload(Self, Action, intent, Board.Time.SecondsLeft), challenge.OriginEvent.From);

        return Passed;
    }

    /// <param name="intent">What the athlete intended, with the outcome that was drawn then.</param>
    /// <param name="payload">What the event of the collision is made from.</param>
    /// <param name="from">Where the ball was played.</param>
    protected abstract void Collide(TIntent intent, ActionEventPayload payload, Vector2 from);

    protected override GPEResult<List<BoardEvent>> OnResolve() =>
        ActionBuffsFactory.Use(ExecuteManager, Blackboard).AddBuffs(base.OnResolve());

    /// <summary>The ball sticks to the athlete or bounces off him. Any other outcome leaves it as it is.</summary>
    protected void TouchBall(BoardActionOutcomeType outcome, Vector2 from)
    {
        if (outcome == BoardActionOutcomeType.Catch)
        {
            SetSelfBallPossession();
        }
        else if (outcome == BoardActionOutcomeType.Deflect)
        {
            SetBallDeflect(from);
        }
    }
}

/// <summary>The ball leaves the foot of the athlete who opened the contest, or he shields it.</summary>
public abstract class ChallengeInvokeCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionCollisionExecute<IntentChallengeInvokeEvent>(manager, props, intentType)
{
    protected override void Collide(IntentChallengeInvokeEvent intent, ActionEventPayload payload, Vector2 from)
    {
        AddBoardEvent(EventFactory.CreateInvokeCollisionEvent(payload));
        if (intent.ChallengeType == ChallengeActionType.InTransition)
        {
            SetBallTransition();

            // Opponents who were about to tackle for it come too late. When the ball comes back, they can try again.
            TossContext.ClearChallenge(ChallengeActionType.Tackle);
        }

        Board.ChangeState(MatchState.GameOn);
    }
}

/// <summary>An opponent reaches the ball.</summary>
public abstract class ChallengeAttemptCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionCollisionExecute<IntentChallengeAttemptEvent>(manager, props, intentType)
{
    protected override void Collide(IntentChallengeAttemptEvent intent, ActionEventPayload payload, Vector2 from)
    {
        AddBoardEvent(EventFactory.CreateAttemptCollisionEvent(payload));
        if (intent.OutcomeType == BoardActionOutcomeType.Crossbar)
        {
            SetBallCrossbarDeflect(from);
            return;
        }

        TouchBall(intent.OutcomeType, from);
        if (intent.OutcomeType == BoardActionOutcomeType.Catch)
        {
            CheckGoalieSaveState();
        }
    }

    /// <summary>Play stops when a goalkeeper has caught a shot, not when he has caught a pass.</summary>
    protected void CheckGoalieSaveState()
    {
        if (Self.IsGoalie && IntentType == AthleteActionType.GoalieInterceptShotIntent)
        {
            AddBoardEvent(new GoalieSaveEvent(Self.Side));
        }
    }
}

/// <summary>The ball reaches the teammate that it was played to.</summary>
public abstract class ChallengeResolveCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionCollisionExecute<IntentChallengeResolveEvent>(manager, props, intentType)
{
    protected override void Collide(IntentChallengeResolveEvent intent, ActionEventPayload payload, Vector2 from)
    {
        AddBoardEvent(EventFactory.CreateResolveCollisionEvent(payload));
        TouchBall(intent.OutcomeType, from);
    }
}
