using Engine.Actions;
using Engine.Actions.Execute;
using Engine.Board.Configs;

namespace Engine.Board.Events;

/// <summary>What an action event is made from.</summary>
public sealed class ActionEventPayload
{
    private readonly BoardActionOutcomeType _outcomeType;

    /// <summary>A plain action with its toss.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengedEventState state,
        float secondsLeft,
        OutcomeTossResult toss,
        List<ActionBuffPayload> buffs)
        : this(athlete, action, moveTo, ChallengeActionType.None, toss, toss.Outcome, state, null, secondsLeft, buffs, distance: 0)
    {
    }

    /// <summary>A plain action that needed no toss.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengedEventState state,
        BoardActionOutcomeType outcomeType,
        float secondsLeft,
        List<ActionBuffPayload> buffs)
        : this(athlete, action, moveTo, ChallengeActionType.None, null, outcomeType, state, null, secondsLeft, buffs, distance: -1)
    {
    }

    /// <summary>A challenge without a rival.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengeActionType challengeType,
        float secondsLeft,
        OutcomeTossResult toss,
        BoardActionOutcomeType outcomeType,
        List<ActionBuffPayload> buffs,
        float distance)
        : this(athlete, action, moveTo, challengeType, toss, outcomeType, ChallengedEventState.Won, null, secondsLeft, buffs, distance)
    {
    }

    /// <summary>A challenge against a rival.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengeActionType challengeType,
        OutcomeTossResult? toss,
        BoardActionOutcomeType outcomeType,
        ChallengedEventState state,
        string? rivalId,
        float secondsLeft,
        List<ActionBuffPayload> buffs,
        float distance)
    {
        Athlete = athlete;
        ActionId = action.ActionId;
        ActionType = action.Type;
        ActionTo = action.To;
        Gestures = action.Gestures;
        MoveTo = moveTo ?? action.To;
        ChallengeType = challengeType;
        Tosses = toss?.Tosses;
        ScorePayload = toss?.ScorePayload;
        _outcomeType = outcomeType;
        State = state;
        RivalAthleteId = rivalId;
        SecondsLeft = secondsLeft;
        Buffs = buffs;
        Distance = distance;
    }

    /// <summary>The collision that answers an intent. Only an attempt has been decided by then.</summary>
    public ActionEventPayload(AthleteData athlete, AthleteAction action, IntentChallengeEvent intent, float secondsLeft)
        : this(
            athlete,
            action,
            intent.MoveTo,
            intent.ChallengeType,
            toss: null,
            intent.OutcomeType,
            intent is IntentChallengeAttemptEvent ? intent.State : ChallengedEventState.Invoke,
            (intent as IntentChallengeAttemptEvent)?.RivalAthleteId,
            secondsLeft,
            intent.Buffs,
            intent.Distance)
    {
    }

    public string ActionId { get; }

    public AthleteActionType ActionType { get; }

    public AthleteData Athlete { get; }

    public List<ActionBuffPayload> Buffs { get; }

    public ChallengeActionType ChallengeType { get; }

    public float Distance { get; }

    public List<AthleteGestureType> Gestures { get; }

    public string? RivalAthleteId { get; }

    public TossScorePayload? ScorePayload { get; }

    public float SecondsLeft { get; }

    public ChallengedEventState State { get; }

    public List<TossData>? Tosses { get; }

    public Vector2 ActionTo { get; }

    public Vector2 MoveTo { get; }

    /// <summary>Who loses has missed, unless the target was out of reach from the start.</summary>
    public BoardActionOutcomeType OutcomeType =>
        State == ChallengedEventState.Lost && _outcomeType != BoardActionOutcomeType.OutOfRange
            ? BoardActionOutcomeType.Missed
            : _outcomeType;
}
