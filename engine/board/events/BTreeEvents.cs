/*
 * Reports action ids that entered or left a bot's range. Both sealed classes carry the same data
 * and differ in the BoardEventType they pass down, which also tells them apart in JSON.
 */
using Newtonsoft.Json;

namespace Engine.Board.Events;

public abstract class BTreeEvent(BoardEventType type, AthleteData athlete) : AthleteBoardEvent(type, athlete);

/// <summary>A bot tells which actions have come into its reach or left it.</summary>
public abstract class BTreeActionsHintEvent(BoardEventType type, AthleteData athlete, List<string> actionIds) : BTreeEvent(type, athlete)
{
    /// <summary>
    /// Holds the caller's list itself, so later changes to that list would show here.
    /// </summary>
    [JsonProperty("actions")]
    public List<string> ActionIds { get; } = actionIds;
}

public sealed class InRangeEvent(AthleteData athlete, List<string> actionIds)
    : BTreeActionsHintEvent(BoardEventType.InRangeEvent, athlete, actionIds);

public sealed class OutOfRangeEvent(AthleteData athlete, List<string> actionIds)
    : BTreeActionsHintEvent(BoardEventType.OutOfRangeEvent, athlete, actionIds);
