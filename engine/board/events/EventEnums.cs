/*
 * Defines the kinds and states that board events carry. Most enums go through WireEnumConverter,
 * and EnumMember fixes the text of a member where it is given. InTransitionType has no converter
 * and is written as a number, so renumbering its members would change the meaning of stored
 * events.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board.Events;

[JsonConverter(typeof(WireEnumConverter))]
public enum BoardEventType
{
    AthleteActionEvent = 0,
    AthleteBTreeEvent = 1,
    AthleteBuffEvent = 2,
    BallEvent = 3,
    StateEvent = 4,
    InRangeEvent = 5,
    OutOfRangeEvent = 6,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum BallEventState
{
    Possessed = 0,
    InTransition = 1,
    Loose = 2,
}

/// <summary>How the ball travels. Written as its number.</summary>
public enum InTransitionType
{
    None = 0,
    Grounded = 1,
    Lofted = 2,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteBTreeEventType
{
    SamplePick = 0,
    SampleNode = 1,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum ChallengedEventState
{
    [EnumMember(Value = "won")]
    Won = 0,

    [EnumMember(Value = "lost")]
    Lost = 1,

    [EnumMember(Value = "invoke")]
    Invoke = 2,
}

/// <summary>What a draw decided.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum TossType
{
    PickOptionToss = 0,
    /// <summary>
    /// AthleteActionEvent searches for this kind to find its Score and TossResult.
    /// </summary>
    ScoreToss = 1,
    SuccessToss = 2,
}
