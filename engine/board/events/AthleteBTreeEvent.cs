/*
 * Carries the tosses of a bot's decision together with the bot's athlete id and the kind of
 * decision step. The base class turns a null toss list into an empty one, so readers can loop over
 * Tosses unchecked.
 */
using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>A draw that a bot made while it decided.</summary>
public sealed class AthleteBTreeEvent(AthleteBTreeEventType eventType, string athleteId, List<TossData>? tosses)
    : TossBoardEvent(BoardEventType.AthleteBTreeEvent, tosses)
{
    [JsonProperty("event-type")]
    public AthleteBTreeEventType EventType { get; } = eventType;

    [JsonProperty("athlete-id")]
    public string AthleteId { get; } = athleteId;

    public static AthleteBTreeEvent Create(AthleteBTreeEventType eventType, string athleteId, List<TossData>? tosses) =>
        new(eventType, athleteId, tosses);

    public override string ToString() => $"{TimeText} {EventType} {AthleteId}";
}
