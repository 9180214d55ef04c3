/*
 * Describes one thing an athlete is asked to do and passes it on in changed copies. Its own values
 * are fixed at construction, so most Update methods build a new object, while UpdatePayload fills
 * the payload in place. Because copies share that payload, new gestures, events, logs or user
 * input show up in the earlier objects too. The JSON carries the marked properties but not the
 * payload.
 */
using Engine.Board.Events;
using Engine.Bots.Core;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>A request: this athlete does that, towards there. Changed copies share the payload.</summary>
[JsonObject(MemberSerialization.OptIn)]
[method: JsonConstructor]
public sealed class AthleteAction(
    [JsonProperty("action-id")] string actionId,
    int level,
    AthleteActionType type,
    string athleteId,
    Vector2 to,
    ActionPayload? payload = null)
{
    /// <summary>
    /// Used when the payload has no place for user input. A user payload without a tap gives 0.1
    /// instead, because its -1 is raised to the shortest tap.
    /// </summary>
    private const float UsualTap = 0.5f;

    public ActionPayload Payload { get; } = payload ?? new ActionUserInputPayload();

    /// <summary>
    /// Computed at each read, so it changes once the first gesture arrives, while ActionId stays
    /// the plain key.
    /// </summary>
    [JsonProperty("id")]
    public string Id => ActionId + GetGestureId();

    [JsonProperty("action-id")]
    public string ActionId { get; } = actionId;

    [JsonProperty("level")]
    public int Level { get; } = level;

    [JsonProperty("type")]
    public AthleteActionType Type { get; } = type;

    [JsonProperty("athleteId")]
    public string AthleteId { get; } = athleteId;

    [JsonProperty("to")]
    public Vector2 To { get; } = to;

    public List<AthleteBoardEvent> Events => Payload.Events;

    public List<AthleteGestureType> Gestures => Payload.Gestures;

    public float TapSeconds => UserInput?.TapSeconds ?? UsualTap;

    public Vector2? JoystickInput => UserInput?.JoystickInput;

    /// <summary>
    /// -1 stands both for a resting stick and for a payload without user input.
    /// </summary>
    public int JoystickLookAt => UserInput?.JoystickLookAt ?? -1;

    public AthleteAction UpdateActionType(AthleteActionType type) => new(ActionId, Level, type, AthleteId, To, Payload);

    public AthleteAction UpdateActionId(string id) => new(id, Level, Type, AthleteId, To, Payload);

    public AthleteAction UpdateActionLevel(int level) => new(ActionId, level, Type, AthleteId, To, Payload);

    public AthleteAction UpdateActionTo(Vector2 to) => new(ActionId, Level, Type, AthleteId, to, Payload);

    public AthleteAction UpdateAthleteId(string athleteId) => new(ActionId, Level, Type, athleteId, To, Payload);

    /// <summary>Null for an action that has no place for what the user did.</summary>
    public AthleteAction? UpdateUserInput(Vector2? joystickInput, float? tapSeconds) =>
        UserInput?.UpdateUserInput(joystickInput, tapSeconds) is { } input ? new(ActionId, Level, Type, AthleteId, To, input) : null;

    /// <summary>
    /// Appends, so a second call with the same lists doubles the entries.
    /// </summary>
    public void UpdatePayload(List<AthleteGestureType> gestures, List<AthleteBoardEvent> events, List<BTreeLogStep> logs)
    {
        Payload.Logs.AddRange(logs);
        Payload.Events.AddRange(events);
        Payload.Gestures.AddRange(gestures);
    }

    public string GetGestureId() => ActionPayload.GetGestureId(Gestures);

    public override string ToString() => $"AthleteAction -> {ActionId} Athlete '{AthleteId}' To {To}";

    private ActionUserInputPayload? UserInput => Payload as ActionUserInputPayload;
}
