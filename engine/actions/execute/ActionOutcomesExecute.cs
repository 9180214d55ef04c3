using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>An action whose outcome is drawn from the weighted outcomes of its catalogue entry.</summary>
public abstract class ActionOutcomesExecute<T>(ActionExecutionManager manager, OutcomesActionBlackboard<T> blackboard)
    : ActionExecute<T, OutcomesActionBlackboard<T>>(manager, blackboard)
    where T : OutcomesActionData
{
    /// <summary>The collisions at which buffs that came with the challenge may fire for this action.</summary>
    protected abstract IReadOnlyList<AthleteActionType> RequiredBuffTriggers { get; }

    protected GPEResult<bool> CreateSelfActionEvent(Vector2? moveTo, AthleteData? rival) =>
        TossAthleteActionEvent(Self, Action, Blackboard.ActionData, Blackboard.ActionRange, moveTo, rival);

    protected GPEResult<bool> CreateSelfOutOfRangeActionEvent()
    {
        AddBoardEvent(EventFactory.CreateAthleteActionEvent(LostPayload(BoardActionOutcomeType.OutOfRange)));

        return Passed;
    }

    protected GPEResult<bool> CreateSelfMissedAttemptEvent()
    {
        AddBoardEvent(EventFactory.CreateChallengeAttemptEvent(LostPayload(BoardActionOutcomeType.Missed)));

        return Passed;
    }

    protected virtual GPEResult<bool> TossAthleteActionEvent(
        AthleteData athlete, AthleteAction action, T actionData, ActionRangeData rangeFactors, Vector2? moveTo, AthleteData? rival)
    {
        var toss = ExecuteOutcomeToss(athlete, actionData, rangeFactors);
        if (toss.Error is { } error)
        {
            return error.Pass<bool>();
        }

        var buffs = CollectBuffs(actionData, action.Level, originEvent: null);
        AddBoardEvent(EventFactory.CreateAthleteActionEvent(new ActionEventPayload(
            athlete, action, moveTo, ChallengedEventState.Invoke, Board.Time.SecondsLeft, toss.Value!, buffs)));

        return Passed;
    }

    protected virtual GPEResult<OutcomeTossResult> ExecuteOutcomeToss(AthleteData athlete, T actionData, ActionRangeData rangeFactors)
    {
        // A higher level of a skill makes it stronger, never more reliable: all levels share the outcomes of the first.
        var (toss, outcome) = TossContext.GetSuccessToss(athlete.Id, actionData.Level(1).Success);

        return GPEResult.Resolve(new OutcomeTossResult(toss is null ? [] : [toss], outcome));
    }

    /// <summary>The buffs of the action's own level, and those of the challenge's origin that this action can trigger.</summary>
    protected List<ActionBuffPayload> CollectBuffs(T actionData, int actionLevel, IntentChallengeInvokeEvent? originEvent)
    {
        List<ActionBuffPayload> buffs = [];
        foreach (var buff in actionData.Level(actionLevel).Buffs)
        {
            buffs.Add(new ActionBuffPayload(buff, actionData.Id, Self.Side));
        }

        foreach (var buff in originEvent?.Buffs ?? [])
        {
            if (IsRequiredBuff(buff.Triggers))
            {
                buffs.Add(buff.SetSide(originEvent!.OtherSide));
            }
        }

        return buffs;
    }

    protected bool IsRequiredBuff(IReadOnlyList<AthleteActionType> triggers) => triggers.Any(RequiredBuffTriggers.Contains);

    private ActionEventPayload LostPayload(BoardActionOutcomeType outcome) => new(
        Self,
        Action,
        moveTo: null,
        ChallengedEventState.Lost,
        outcome,
        Board.Time.SecondsLeft,
        CollectBuffs(Blackboard.ActionData, Action.Level, originEvent: null));
}

/// <summary>The base of the simple actions, which no opponent contests.</summary>
public abstract class ActionOutcomesExecute(ActionExecutionManager manager, ExecuteProps props)
    : ActionOutcomesExecute<OutcomesActionData>(manager, manager.GetOutcomesActionBlackboard<OutcomesActionData>(props))
{
    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers => [];
}
