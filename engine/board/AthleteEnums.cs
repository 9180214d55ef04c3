/*
 * Names the fixed choices that the board's data is built from, such as side, role, buff and
 * stamina. The members declare a wire text apart from their C# name. For gestures that text
 * matters beyond the data, since GetGestureId puts the first gesture's member value into the
 * action's id.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board;

[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteTeamSide
{
    [EnumMember(Value = "home")]
    Home = 0,

    [EnumMember(Value = "away")]
    Away = 1,
}

/// <summary>
/// A role is shared by several places in a team, so RoleInfo adds side and role index to it.
/// </summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteRole
{
    [EnumMember(Value = "striker")]
    Striker = 0,

    [EnumMember(Value = "midfielder")]
    Midfielder = 1,

    [EnumMember(Value = "defender")]
    Defender = 2,

    [EnumMember(Value = "goalkeeper")]
    Goalkeeper = 3,
}

/// <summary>
/// A label beside the factor: GetBuffFactor calculates alike for them all.
/// </summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteBuffType
{
    [EnumMember(Value = "silenced")]
    Silenced = 0,

    [EnumMember(Value = "boost-self")]
    BoostSelf = 1,

    [EnumMember(Value = "boost-teammate")]
    BoostTeammate = 2,

    [EnumMember(Value = "boost-teammates")]
    BoostTeammates = 3,

    [EnumMember(Value = "smash-target")]
    SmashTarget = 4,

    [EnumMember(Value = "smash-opponent")]
    SmashOpponent = 5,

    [EnumMember(Value = "smash-opponents")]
    SmashOpponents = 6,
}

/// <summary>What an athlete shows with its body while it acts.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteGestureType
{
    [EnumMember(Value = "exhausted")]
    Exhausted = 0,

    [EnumMember(Value = "goalie-get-ready")]
    GoalieGetReady = 1,

    [EnumMember(Value = "tackle-get-ready")]
    TackleGetReady = 2,

    [EnumMember(Value = "wave-to-pass")]
    WaveToPass = 3,
}

/// <summary>What an athlete keeps its distance to in a formation ring.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum FormationRingTargetType
{
    [EnumMember(Value = "ball")]
    Ball = 0,

    [EnumMember(Value = "gate")]
    Gate = 1,
}

/// <summary>
/// Key of the athlete's stamina dictionary, which therefore holds at most one stamina of a kind.
/// </summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum AthleteStaminaType
{
    [EnumMember(Value = "sprint")]
    Sprint = 0,

    [EnumMember(Value = "possession")]
    Possession = 1,
}
