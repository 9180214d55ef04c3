/*
 * Describes one buff on an athlete: its kind, strength and duration, and the action that brought
 * it about. The base class adds who the athlete was at that moment. In code, Type still says
 * AthleteBuffEvent, while the JSON key "type" holds the buff's kind, so a reader of the JSON must
 * recognise buffs by those values.
 */
using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>An athlete was given a boost or a penalty.</summary>
public sealed class AthleteBuffEvent(
    AthleteData athlete,
    AthleteBuffType buffType,
    AthleteActionType invokeAction,
    string invokeActionId,
    float factor,
    float duration)
    : AthleteBoardEvent(BoardEventType.AthleteBuffEvent, athlete)
{
    /// <summary>In JSON this takes the place of the event's own type.</summary>
    [JsonProperty("type")]
    public AthleteBuffType BuffType { get; } = buffType;

    [JsonProperty("invoke-action")]
    public AthleteActionType InvokeAction { get; } = invokeAction;

    [JsonProperty("invoke-action-id")]
    public string InvokeActionId { get; } = invokeActionId;

    [JsonProperty("factor")]
    public float Factor { get; } = factor;

    /// <summary>Seconds of match time.</summary>
    [JsonProperty("duration")]
    public float Duration { get; } = duration;

    /// <summary>
    /// Factor comes before duration and both are floats, so swapped arguments would compile
    /// unnoticed.
    /// </summary>
    public static AthleteBuffEvent Create(
        AthleteData athlete,
        AthleteBuffType buffType,
        AthleteActionType invokeAction,
        string invokeActionId,
        float factor,
        float duration) => new(athlete, buffType, invokeAction, invokeActionId, factor, duration);

    public override string ToString() => $"{TimeText} {BuffType} {InvokeAction}";
}
