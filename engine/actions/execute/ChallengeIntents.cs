/*
 * Base classes for the three parts an athlete can play in a contest for the ball: opening it,
 * attempting to win it, and receiving in it. Each Apply ends in CreateSelfActionEvent; the opener
 * passes a destination and no rival, the joiners pass no destination and take their rival from
 * Origin. The receiving class also overrides TossAthleteActionEvent, so that it draws the outcome
 * and adds the resolve event to the board itself.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>The ball holder's intent to play the ball. It opens the contest that the other athletes join.</summary>
public abstract class ChallengeInvokeIntentExecute(ActionExecutionManager manager, ExecuteProps props, MoveToMode moveMode)
    : ActionChallengeExecute<ChallengeInvokerActionData>(manager, props)
{
    /// <summary>What the athlete cannot do without the ball, as the failure's message names it.</summary>
    protected abstract string Verb { get; }

    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers => [];

    /// <summary>
    /// Hold still yields a position, not null: for an athlete at (3, 4) with a target of (9, 4),
    /// Follow gives (9, 4) and Hold gives (3, 4).
    /// </summary>
    protected virtual Vector2 MoveTo() => moveMode == MoveToMode.Follow ? Action.To : Self.Cords;

    /// <summary>
    /// A loose ball has a null HolderId, so it fails this check just as a ball held by somebody
    /// else does.
    /// </summary>
    protected override GPEResult<bool> HasApplyPrerequisites() =>
        Board.Ball.HolderId == Self.Id
            ? Passed
            : GPEResult.Failure<bool>(GPEErrorCode.OutOfRange, $"Athlete can't {Verb} if he is not the ball holder");

    protected override GPEResult<bool> Apply() => CreateSelfActionEvent(MoveTo(), rival: null);
}

/// <summary>An athlete's attempt to win an open contest.</summary>
public abstract class ChallengeAttemptIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : ActionChallengeExecute<ScoreChallengeActionData>(manager, props)
{
    protected override GPEResult<bool> Apply() => CreateSelfActionEvent(moveTo: null, Origin());
}

/// <summary>The part of a contest that needs no score: the teammate who receives the pass.</summary>
public abstract class ChallengeResolveIntentExecute<T>(ActionExecutionManager manager, ExecuteProps props)
    : ActionOutcomesExecute<T>(manager, manager.GetOutcomesActionBlackboard<T>(props))
    where T : ChallengeActionData
{
    protected ChallengeActionType ChallengeType => Blackboard.ActionData.ChallengeType;

    /// <summary>
    /// Looked up again on each read and null when no challenge of this type is open.
    /// </summary>
    protected IntentChallengeInvokeEvent? OriginEvent => TossContext.GetChallenge(ChallengeType)?.OriginEvent;

    protected override GPEResult<bool> Apply() => CreateSelfActionEvent(moveTo: null, Origin(ChallengeType));

    protected override GPEResult<bool> TossAthleteActionEvent(
        AthleteData athlete, AthleteAction action, T actionData, ActionRangeData rangeFactors, Vector2? moveTo, AthleteData? rival)
    {
        // Tested before the toss, so that this failure draws nothing and adds no event. The
        // distance in the payload below also needs the rival.
        if (rival is null)
        {
            return GPEResult.Failure<bool>(GPEErrorCode.ChallengeNotFound, "Challenge Rival is null");
        }

        var tossed = ExecuteOutcomeToss(athlete, actionData, rangeFactors);
        if (tossed.Error is { } error)
        {
            return error.Pass<bool>();
        }

        var toss = tossed.Value!;
        AddBoardEvent(EventFactory.CreateChallengeResolveEvent(new ActionEventPayload(
            athlete,
            action,
            moveTo,
            ChallengeType,
            Board.Time.SecondsLeft,
            toss,
            toss.Outcome,
            CollectBuffs(actionData, action.Level, OriginEvent),
            rival.Cords.DistanceTo(athlete.Cords))));

        return Passed;
    }
}
