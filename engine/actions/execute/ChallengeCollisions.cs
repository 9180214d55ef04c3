using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>Completes an intent when the presentation reports the contact with the ball.</summary>
public abstract class ActionCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionExecute<CollisionActionData, CollisionActionBlackboard<CollisionActionData>>(
        manager, manager.GetCollisionActionBlackboard<CollisionActionData>(props))
{
    protected AthleteActionType IntentType { get; } = intentType;

    protected override GPEResult<List<BoardEvent>> OnResolve() =>
        new ActionBuffsFactory<CollisionActionData>(ExecuteManager, Blackboard).AddBuffs(base.OnResolve());

    /// <summary>What the athlete intended and the contest that it belongs to, which must still be open.</summary>
    protected GPEResult<(TIntent Intent, ActiveBoardChallenge Challenge)> FindIntent<TIntent>()
        where TIntent : IntentChallengeEvent
    {
        var challengeType = Blackboard.ActionData.ChallengeType;
        if (TossContext.FindActiveAthleteAction<TIntent>(Self.Id, IntentType, challengeType) is not { } intent)
        {
            return GPEResult.Failure<(TIntent, ActiveBoardChallenge)>(
                GPEErrorCode.ChallengeNotFound, $"Can't find {IntentType} event for {Self.Id} collision");
        }

        return TossContext.GetChallenge(intent.ChallengeType, out var challenge)
            ? GPEResult.Resolve((intent, challenge))
            : GPEResult.Failure<(TIntent, ActiveBoardChallenge)>(GPEErrorCode.NotFound, $"Can't find active event for {Self.Id} collision");
    }

    protected ActionEventPayload CollisionPayload(IntentChallengeEvent intent) => new(Self, Action, intent, Board.Time.SecondsLeft);
}

/// <summary>The ball leaves the foot of the athlete who opened the contest, or he shields it.</summary>
public abstract class ChallengeInvokeCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionCollisionExecute(manager, props, intentType)
{
    protected override GPEResult<bool> Apply()
    {
        var found = FindIntent<IntentChallengeInvokeEvent>();
        if (found.Error is { } error)
        {
            return error.Pass<bool>();
        }

        var intent = found.Value.Intent;
        AddBoardEvent(EventFactory.CreateInvokeCollisionEvent(CollisionPayload(intent)));
        if (intent.ChallengeType == ChallengeActionType.InTransition)
        {
            SetBallTransition();
        }

        Board.ChangeState(MatchState.GameOn);

        return Passed;
    }
}

/// <summary>An opponent reaches the ball. What he does with it was drawn with his intent.</summary>
public abstract class ChallengeAttemptCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionCollisionExecute(manager, props, intentType)
{
    protected override GPEResult<bool> Apply()
    {
        var found = FindIntent<IntentChallengeAttemptEvent>();
        if (found.Error is { } error)
        {
            return error.Pass<bool>();
        }

        var (intent, challenge) = found.Value;
        AddBoardEvent(EventFactory.CreateAttemptCollisionEvent(CollisionPayload(intent)));
        switch (intent.OutcomeType)
        {
            case BoardActionOutcomeType.Crossbar:
                SetBallCrossbarDeflect(challenge.OriginEvent.From);
                break;
            case BoardActionOutcomeType.Deflect:
                SetBallDeflect(challenge.OriginEvent.From);
                break;
            case BoardActionOutcomeType.Catch:
                SetSelfBallPossession();
                CheckGoalieSaveState();
                break;
        }

        return Passed;
    }

    private void CheckGoalieSaveState()
    {
        if (Self.IsGoalie && IntentType == AthleteActionType.GoalieInterceptShotIntent)
        {
            AddBoardEvent(new GoalieSaveEvent(Self.Side));
        }
    }
}

/// <summary>The ball reaches the teammate that it was played to.</summary>
public abstract class ChallengeResolveCollisionExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionCollisionExecute(manager, props, intentType)
{
    protected override GPEResult<bool> Apply()
    {
        var found = FindIntent<IntentChallengeResolveEvent>();
        if (found.Error is { } error)
        {
            return error.Pass<bool>();
        }

        var (intent, challenge) = found.Value;
        AddBoardEvent(EventFactory.CreateResolveCollisionEvent(CollisionPayload(intent)));
        switch (intent.OutcomeType)
        {
            case BoardActionOutcomeType.Deflect:
                SetBallDeflect(challenge.OriginEvent.From);
                break;
            case BoardActionOutcomeType.Catch:
                SetSelfBallPossession();
                break;
        }

        return Passed;
    }
}
