/*
 * Records one action of an athlete with values taken from an ActionEventPayload at construction.
 * Score, TossResult and Id are not stored but worked out on each read from the tosses, the action
 * id and the gestures. ToString gives the log line and ToAnalysis a flat record, where contest
 * events derived from this class put in their own challenge.
 */
using Engine.Actions;
using Engine.Board.Configs;
using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>An athlete did something.</summary>
public class AthleteActionEvent(ActionEventPayload payload) : AthleteTossEvent(payload.Athlete, payload.Tosses)
{
    /// <summary>The factors behind the score.</summary>
    public TossScorePayload? ScorePayload { get; } = payload.ScorePayload;

    [JsonProperty("action-id")]
    public string ActionId { get; private set; } = payload.ActionId;

    [JsonProperty("seconds-left")]
    public float SecondsLeft { get; } = payload.SecondsLeft;

    [JsonProperty("gestures")]
    public List<AthleteGestureType> Gestures { get; } = payload.Gestures;

    [JsonProperty("action-type")]
    public AthleteActionType ActionType { get; } = payload.ActionType;

    [JsonProperty("outcome-type")]
    public BoardActionOutcomeType OutcomeType { get; } = payload.OutcomeType;

    [JsonProperty("move-to")]
    public Vector2 MoveTo { get; } = payload.MoveTo;

    [JsonProperty("action-to")]
    public Vector2 ActionTo { get; } = payload.ActionTo;

    /// <summary>Where the athlete stood.</summary>
    [JsonProperty("from")]
    public Vector2 From { get; } = payload.Athlete.Cords;

    /// <summary>The number drawn against the score; 0 without such a draw.</summary>
    [JsonProperty("toss-result")]
    public int TossResult => ScoreToss?.Toss ?? 0;

    /// <summary>
    /// Cuts off the fraction of the draw's range, so an OutOf of 62.7 gives 62. Without a
    /// JsonProperty it stays out of the JSON, because BoardEvent is opt-in.
    /// </summary>
    public int Score => (int)(ScoreToss?.OutOf ?? 0);

    /// <summary>
    /// Worked out on read, so the copy from ModifyActionId gets an id that fits its new action id.
    /// </summary>
    [JsonProperty("id")]
    public string Id => ActionId + GetGestureId();

    /// <summary>
    /// The first score toss in the list. A null list or one without such a toss gives null, which
    /// TossResult and Score turn into 0.
    /// </summary>
    private TossData? ScoreToss => Tosses?.Find(t => t.TossType == TossType.ScoreToss);

    public string GetGestureId() => ActionPayload.GetGestureId(Gestures);

    /// <summary>The same event under another action id.</summary>
    public AthleteActionEvent ModifyActionId(string actionId)
    {
        // The clone keeps the runtime class and the first event's Time, so a contest event stays
        // one with its challenge id. It is shallow: both events share the same Gestures and Tosses
        // lists.
        var copy = (AthleteActionEvent)MemberwiseClone();
        copy.ActionId = actionId;
        return copy;
    }

    public override string ToString()
    {
        var text = $"{TimeText} {AthleteSide}-{AthleteRole}-{AthleteRoleIndex} {ActionType} to: {ActionTo} outcome {OutcomeType}";
        return MoveTo == ActionTo ? text : $"{text} move: {MoveTo}";
    }

    /// <summary>The event as one flat record for the analysis of matches.</summary>
    public virtual IReadOnlyDictionary<string, string> ToAnalysis(string boardId, int index) =>
        ToAnalysis(boardId, index, AnalyticsEvent.MissingValue, AnalyticsEvent.MissingValue);

    protected IReadOnlyDictionary<string, string> ToAnalysis(string boardId, int index, string challengeId, string challengeType) =>
        new AnalyticsEvent(
            boardId,
            index,
            AthleteId,
            AthleteRole,
            AthleteRoleIndex,
            ActionId,
            ActionType.GetMemberValue(),
            OutcomeType.GetMemberValue(),
            SecondsLeft,
            ScorePayload,
            TossResult,
            challengeId,
            challengeType).Data;
}
