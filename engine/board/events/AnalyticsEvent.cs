using System.Globalization;
using System.Runtime.Serialization;
using Engine.Actions;

namespace Engine.Board.Events;

public enum AnalyticsKey
{
    [EnumMember(Value = "context-id")]
    ContextId = 0,

    [EnumMember(Value = "event-index")]
    EventIndex = 1,

    [EnumMember(Value = "athlete-id")]
    AthleteID = 2,

    [EnumMember(Value = "role")]
    Role = 3,

    [EnumMember(Value = "role-index")]
    RoleIndex = 4,

    [EnumMember(Value = "action-id")]
    ActionID = 5,

    [EnumMember(Value = "execute-type")]
    ExecuteType = 6,

    [EnumMember(Value = "outcome-type")]
    OutcomeType = 7,

    [EnumMember(Value = "score")]
    Score = 8,

    [EnumMember(Value = "score-toss")]
    ScoreToss = 9,

    [EnumMember(Value = "seconds-left")]
    SecLeft = 10,

    [EnumMember(Value = "challenge-id")]
    ChallengeID = 11,

    [EnumMember(Value = "challenge-type")]
    ChallengeType = 12,

    [EnumMember(Value = "action-level-factor")]
    ActionLevelFactor = 13,

    [EnumMember(Value = "buffs-factor")]
    BuffsFactor = 14,

    [EnumMember(Value = "range-factor")]
    RangeFactor = 15,

    [EnumMember(Value = "action-special-factor")]
    SpecialActionFactor = 16,

    [EnumMember(Value = "stamina-factor")]
    StaminaFactor = 17,

    [EnumMember(Value = "template-factor")]
    TemplateFactor = 18,
}

/// <summary>An action as a flat record of texts: who did what, what came of it and why. Values that are missing are left out.</summary>
public sealed class AnalyticsEvent
{
    public const string MissingValue = "none";

    private readonly Dictionary<string, string> _data = [];

    public AnalyticsEvent(
        string contextId,
        int eventIndex,
        string athleteId,
        AthleteRole role,
        int roleIndex,
        string actionId,
        string executeType,
        string outcomeType,
        float secLeft,
        TossScorePayload? scorePayload,
        int scoreToss,
        string challengeId,
        string challengeType)
    {
        Add(AnalyticsKey.ContextId, contextId);
        Add(AnalyticsKey.EventIndex, Text(eventIndex));
        Add(AnalyticsKey.AthleteID, athleteId);
        Add(AnalyticsKey.Role, role.GetMemberValue());
        Add(AnalyticsKey.RoleIndex, Text(roleIndex));
        Add(AnalyticsKey.ActionID, actionId);
        Add(AnalyticsKey.ExecuteType, executeType);
        Add(AnalyticsKey.OutcomeType, outcomeType);
        Add(AnalyticsKey.Score, scorePayload is null ? MissingValue : Text(scorePayload.Score));
        Add(AnalyticsKey.ScoreToss, scoreToss == 0 ? MissingValue : Text(scoreToss));
        Add(AnalyticsKey.SecLeft, Text(secLeft));
        Add(AnalyticsKey.ChallengeID, challengeId);
        Add(AnalyticsKey.ChallengeType, challengeType);
        Add(AnalyticsKey.ActionLevelFactor, Text(scorePayload?.ActionLevelFactor));
        Add(AnalyticsKey.BuffsFactor, Text(scorePayload?.BuffsFactor));
        Add(AnalyticsKey.RangeFactor, Text(scorePayload?.RangeFactor));
        Add(AnalyticsKey.SpecialActionFactor, Text(scorePayload?.SpecialActionFactors.Aggregate(1f, (product, f) => product * f)));
        Add(AnalyticsKey.StaminaFactor, Text(scorePayload?.StaminaFactor));
        Add(AnalyticsKey.TemplateFactor, Text(scorePayload?.TemplateFactor));
    }

    /// <summary>In the order of <see cref="AnalyticsKey"/>.</summary>
    public IReadOnlyDictionary<string, string> Data => _data;

    private static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static string Text(float? value) => value?.ToString("F2", CultureInfo.InvariantCulture) ?? MissingValue;

    private void Add(AnalyticsKey key, string value)
    {
        if (value != MissingValue)
        {
            _data.Add(key.GetMemberValue(), value);
        }
    }
}
