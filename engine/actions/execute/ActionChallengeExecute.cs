/*
 * Decides how an athlete enters a contest and records it as an event. TossAthleteActionEvent draws
 * the outcome and the score, compares the toss with the origin's, lets a toss ticket on the board
 * replace the verdict, and passes state and outcome to CreateChallengeEvent. The type argument T
 * fixes the role: ChallengeInvokerActionData opens a contest, any other data joins one. The open
 * contest is looked up in TossContext, and a joiner who finds none there wins unless a ticket says
 * otherwise.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>An intent with a score: it opens a contest, or joins one and tosses against the athlete who opened it.</summary>
public abstract class ActionChallengeExecute<T>(ActionExecutionManager manager, ExecuteProps props)
    : ActionOutcomesExecute<T>(manager, manager.GetOutcomesActionBlackboard<T>(props))
    where T : ScoreChallengeActionData
{
    /// <summary>
    /// Compares the exact type, so a class derived from ChallengeInvokerActionData would count as a
    /// joiner.
    /// </summary>
    private static bool IsInvoker => typeof(T) == typeof(ChallengeInvokerActionData);

    protected ChallengeActionType ChallengeType => Blackboard.ActionData.ChallengeType;

    protected ActiveBoardChallenge? Challenge => TossContext.GetChallenge(ChallengeType);

    protected IntentChallengeInvokeEvent? OriginEvent => Challenge?.OriginEvent;

    protected AthleteData? Origin() => Origin(ChallengeType);

    protected override GPEResult<OutcomeTossResult> ExecuteOutcomeToss(AthleteData athlete, T actionData, ActionRangeData rangeFactors)
    {
        var toss = base.ExecuteOutcomeToss(athlete, actionData, rangeFactors);
        // The outcome has been drawn before the score is tossed. Swapping the two would change the
        // order of the draws.
        var score = ExecuteManager.CalcScore(athlete, actionData, Action.Level, rangeFactors, Action.To, Board);
        if (score.Error is { } error)
        {
            return error.Pass<OutcomeTossResult>();
        }

        toss.Value!.ScorePayload = score.Value;
        toss.Value.Tosses.Add(TossContext.TossAthleteScore(athlete.Id, score.Value!.Score));

        return toss;
    }

    protected override GPEResult<bool> TossAthleteActionEvent(
        AthleteData athlete, AthleteAction action, T actionData, ActionRangeData rangeFactors, Vector2? moveTo, AthleteData? rival)
    {
        var tossed = ExecuteOutcomeToss(athlete, actionData, rangeFactors);
        if (tossed.Error is { } error)
        {
            return error.Pass<bool>();
        }

        var toss = tossed.Value!;
        var state = ChallengeActiveEvents(toss.TossResult);
        var outcome = toss.Outcome;
        // A ticket for this side and action overrules the toss, but only after the draws have been
        // made.
        if (Board.HasTossTicket(Self.Side, action.ActionId, out var ticket))
        {
            state = ticket.State;
            if (state == ChallengedEventState.Won)
            {
                outcome = OverrideTossOutcome(outcome, ticket.Outcomes, actionData.Level(1).Success.Select(success => success.Outcome));
            }
        }

        // Losing discards the drawn outcome: a drawn Catch becomes Missed.
        outcome = state switch
        {
            ChallengedEventState.Won or ChallengedEventState.Invoke => outcome,
            ChallengedEventState.Lost => BoardActionOutcomeType.Missed,
            _ => throw new ArgumentOutOfRangeException(nameof(action), state, "Unknown challenge state"),
        };

        return CreateChallengeEvent(Self, rival, action, actionData, state, outcome, moveTo, toss);
    }

    /// <summary>Who opens a contest cannot lose it yet. Who joins it needs the strictly higher toss, except against a teammate.</summary>
    protected ChallengedEventState ChallengeActiveEvents(int challengingToss)
    {
        if (IsInvoker)
        {
            return ChallengedEventState.Invoke;
        }

        // Against an origin toss of 60, an opponent loses with 60 and wins with 61. Without an
        // origin there is nobody to lose to.
        return OriginEvent is { } origin && origin.AthleteSide != Self.Side && origin.TossResult >= challengingToss
            ? ChallengedEventState.Lost
            : ChallengedEventState.Won;
    }

    /// <summary>A ticket can only choose among the outcomes that the action has.</summary>
    protected static BoardActionOutcomeType OverrideTossOutcome(
        BoardActionOutcomeType tossOutcome, IReadOnlyList<BoardActionOutcomeType> ticketOutcomes,
        IEnumerable<BoardActionOutcomeType> actionOutcomes)
    {
        // Keeps the order of the action's outcomes, not the ticket's. With Catch and Deflect in
        // the action, Deflect and Catch on the ticket and Missed drawn, the result is Catch. With
        // nothing in common, Missed stays.
        var allowed = actionOutcomes.Where(ticketOutcomes.Contains).ToList();

        return allowed.Count == 0 || allowed.Contains(tossOutcome) ? tossOutcome : allowed[0];
    }

    protected GPEResult<bool> CreateChallengeEvent(
        AthleteData athlete, AthleteData? rival, AthleteAction action, T actionData, ChallengedEventState state,
        BoardActionOutcomeType outcome, Vector2? moveTo, OutcomeTossResult toss)
    {
        var buffs = CollectBuffs(actionData, action.Level, OriginEvent);
        var secondsLeft = Board.Time.SecondsLeft;
        if (IsInvoker)
        {
            // Who opens a contest has nothing to lose yet, whatever a lesson has decided beforehand.
            AddBoardEvent(EventFactory.CreateChallengeInvokerEvent(
                new ActionEventPayload(athlete, action, moveTo, ChallengeType, secondsLeft, toss, outcome, buffs, distance: 0)));

            return Passed;
        }

        // Only a joiner needs a rival. The check comes after the tosses, so a failure here leaves
        // them drawn but adds no event.
        if (rival is null)
        {
            return GPEResult.Failure<bool>(GPEErrorCode.ChallengeNotFound, "Challenge Rival is null");
        }

        // ActionsBatchExecute filters by this distance: a pass interception at exactly 3 is
        // dropped even when it is won.
        var distance = athlete.Cords.DistanceTo(rival.Cords);
        AddBoardEvent(EventFactory.CreateChallengeAttemptEvent(new ActionEventPayload(
            athlete, action, moveTo, ChallengeType, toss, outcome, state, rival.Id, secondsLeft, buffs, distance)));

        return Passed;
    }
}
