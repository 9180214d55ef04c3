/*
 * Extends the action event with the contest it belongs to, for both the intents and the collisions
 * that follow. Invoke, attempt and resolve are separate classes, but all inherit
 * BoardEventType.AthleteActionEvent, so code that needs the stage must check the class. The
 * challenge id is passed in beside the payload, which supplies all the other values.
 */
using Engine.Actions.Execute;
using Engine.Board.Configs;
using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>An action in a contest between athletes.</summary>
public abstract class IntentChallengeEvent(string challengeId, ActionEventPayload payload) : AthleteActionEvent(payload)
{
    [JsonProperty("buffs")]
    public List<ActionBuffPayload> Buffs { get; } = payload.Buffs;

    [JsonProperty("challenge-id")]
    public string ChallengeId { get; } = challengeId;

    [JsonProperty("challenge-type")]
    public ChallengeActionType ChallengeType { get; } = payload.ChallengeType;

    [JsonProperty("distance")]
    public float Distance { get; } = payload.Distance;

    [JsonProperty("state")]
    public ChallengedEventState State { get; } = payload.State;

    /// <summary>
    /// Replaces the missing values of the base record with this contest's id and type, so calls
    /// through AthleteActionEvent also get them.
    /// </summary>
    public override IReadOnlyDictionary<string, string> ToAnalysis(string boardId, int index) =>
        ToAnalysis(boardId, index, ChallengeId, ChallengeType.GetMemberValue());
}

/// <summary>An intent opened a contest.</summary>
public sealed class IntentChallengeInvokeEvent(string challengeId, ActionEventPayload payload)
    : IntentChallengeEvent(challengeId, payload);

/// <summary>A rival tries to win it.</summary>
public sealed class IntentChallengeAttemptEvent(string challengeId, ActionEventPayload payload)
    : IntentChallengeEvent(challengeId, payload)
{
    /// <summary>
    /// Null when the payload names no rival; the log line then ends after "Rival:".
    /// </summary>
    [JsonProperty("rival-athlete-id")]
    public string? RivalAthleteId { get; } = payload.RivalAthleteId;

    public override string ToString() => $"{base.ToString()}  Rival: {RivalAthleteId}";
}

/// <summary>A teammate goes to meet the ball.</summary>
public sealed class IntentChallengeResolveEvent(string challengeId, ActionEventPayload payload)
    : IntentChallengeEvent(challengeId, payload);

/// <summary>Ball and athlete met, as the intent had foreseen.</summary>
public abstract class CollisionEvent(string challengeId, ActionEventPayload payload) : IntentChallengeEvent(challengeId, payload)
{
    /// <summary>
    /// Replaces the action's log text altogether: the state is shown, while target, move and
    /// outcome are left out.
    /// </summary>
    public override string ToString() => $"{TimeText} {ActionType} state: {State} {AthleteSide}-{AthleteRole}-{AthleteRoleIndex}";
}

public sealed class CollisionChallengeInvokeEvent(string challengeId, ActionEventPayload payload) : CollisionEvent(challengeId, payload);

public sealed class CollisionChallengeAttemptEvent(string challengeId, ActionEventPayload payload) : CollisionEvent(challengeId, payload)
{
    /// <summary>
    /// Sets no key, so its JSON name comes from the property and is not the "rival-athlete-id" of
    /// the intent attempt. A reader of both events has to know both names.
    /// </summary>
    [JsonProperty]
    public string? RivalAthleteId { get; } = payload.RivalAthleteId;
}

public sealed class CollisionChallengeResolveEvent(string challengeId, ActionEventPayload payload) : CollisionEvent(challengeId, payload);
