using Engine.Actions;
using Engine.Actions.Execute;
using Engine.Board.Configs;

namespace Engine.Board.Events;

/// <summary>What an action event is made from.</summary>
public sealed class ActionEventPayload
{
    private readonly BoardActionOutcomeType _outcomeType;

    /// <summary>Of an action that no opponent contests.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengedEventState state,
        float secondsLeft,
        OutcomeTossResult toss,
        List<ActionBuffPayload> buffs)
        : this(athlete, action, moveTo, state, toss.Outcome, secondsLeft, buffs) =>
        (Tosses, ScorePayload, Distance) = (toss.Tosses, toss.ScorePayload, 0);

    /// <summary>Of what needed no draw.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengedEventState state,
        BoardActionOutcomeType outcomeType,
        float secondsLeft,
        List<ActionBuffPayload> buffs)
    {
        Athlete = athlete;
        ActionId = action.ActionId;
        ActionType = action.Type;
        ActionTo = action.To;
        Gestures = action.Gestures;
        MoveTo = moveTo ?? action.To;
        State = state;
        _outcomeType = outcomeType;
        SecondsLeft = secondsLeft;
        Buffs = buffs;
    }

    /// <summary>Of the action that opens a contest, or ends it without a draw: there is nothing to lose.</summary>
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
        : this(
            athlete,
            action,
            moveTo,
            challengeType,
            toss,
            outcomeType,
            ChallengedEventState.Won,
            rivalId: null,
            secondsLeft,
            buffs,
            distance)
    {
    }

    /// <summary>Of an attempt to win a contest.</summary>
    public ActionEventPayload(
        AthleteData athlete,
        AthleteAction action,
        Vector2? moveTo,
        ChallengeActionType challengeType,
        OutcomeTossResult toss,
        BoardActionOutcomeType outcomeType,
        ChallengedEventState state,
        string? rivalId,
        float secondsLeft,
        List<ActionBuffPayload> buffs,
        float distance)
        : this(athlete, action, moveTo, state, outcomeType, secondsLeft, buffs)
    {
        ChallengeType = challengeType;
        Tosses = toss.Tosses;
        ScorePayload = toss.ScorePayload;
        RivalAthleteId = rivalId;
        Distance = distance;
    }

    /// <summary>Of the contact with the ball that an intent has led to.</summary>
    public ActionEventPayload(AthleteData athlete, AthleteAction action, IntentChallengeEvent intent, float secondsLeft)
        : this(
            athlete,
            action,
            intent.MoveTo,
            intent.State,
            intent.OutcomeType,
            secondsLeft,
            intent.Buffs)
    {
        ChallengeType = intent.ChallengeType;
        RivalAthleteId = (intent as IntentChallengeAttemptEvent)?.RivalAthleteId;
        Distance = intent.Distance;
    }

    public AthleteData Athlete { get; }

    public string ActionId { get; }

    public AthleteActionType ActionType { get; }

    public Vector2 ActionTo { get; }

    public List<AthleteGestureType> Gestures { get; }

    /// <summary>Where the athlete itself goes.</summary>
    public Vector2 MoveTo { get; }

    public float SecondsLeft { get; }

    /// <summary>Who loses has missed, unless the target was out of reach from the start.</summary>
    public BoardActionOutcomeType OutcomeType =>
        State == ChallengedEventState.Lost && _outcomeType != BoardActionOutcomeType.OutOfRange
            ? BoardActionOutcomeType.Missed
            : _outcomeType;

    public List<TossData>? Tosses { get; }

    public TossScorePayload? ScorePayload { get; }

    public List<ActionBuffPayload> Buffs { get; }

    public ChallengeActionType ChallengeType { get; }

    public ChallengedEventState State { get; }

    public string? RivalAthleteId { get; }

    /// <summary>In tiles, from the opponent who contests the ball with the athlete; -1 for what needed no draw.</summary>
    public float Distance { get; } = -1;
}
