/*
 * Holds the vocabulary of actions and challenges: kinds of catalogue entries, kinds of contests,
 * outcomes and special score factors. Each member has a number for the code and, in EnumMember, a
 * text name for serialization, so renaming a member in C# need not touch that text.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>What an entry of the catalogue holds.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum ActionDataType
{
    [EnumMember(Value = "simple")]
    Simple = 0,

    [EnumMember(Value = "challenge-invoke")]
    ChallengeInvoker = 1,

    [EnumMember(Value = "challenge-attempt")]
    ChallengeAttempt = 2,

    [EnumMember(Value = "challenge-resolve")]
    ChallengeResolver = 3,

    [EnumMember(Value = "collision")]
    Collision = 4,
}

/// <summary>What two athletes contend for: a ball in flight or a ball at somebody's feet.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum ChallengeActionType
{
    [EnumMember(Value = "none")]
    None = 0,

    /// <summary>
    /// InTransitionChallenge carries this type and stays open until a collision is won.
    /// </summary>
    [EnumMember(Value = "in-transition")]
    InTransition = 1,

    /// <summary>
    /// TackleChallenge carries this type, and any collision ends it.
    /// </summary>
    [EnumMember(Value = "tackle")]
    Tackle = 2,
}

/// <summary>
/// A TossTicket lists these to narrow what a won challenge may lead to.
/// </summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum BoardActionOutcomeType
{
    [EnumMember(Value = "move")]
    Move = 0,

    [EnumMember(Value = "hold")]
    Hold = 1,

    [EnumMember(Value = "possessed")]
    Possessed = 2,

    [EnumMember(Value = "pass")]
    Pass = 3,

    [EnumMember(Value = "intercept")]
    Intercept = 4,

    [EnumMember(Value = "catch")]
    Catch = 5,

    [EnumMember(Value = "deflect")]
    Deflect = 6,

    [EnumMember(Value = "crossbar")]
    Crossbar = 7,

    [EnumMember(Value = "block")]
    Block = 8,

    [EnumMember(Value = "keep-ball")]
    KeepBall = 9,

    [EnumMember(Value = "shot")]
    Shot = 10,

    [EnumMember(Value = "missed")]
    Missed = 11,

    [EnumMember(Value = "out-of-range")]
    OutOfRange = 12,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum SpecialScoreFactorType
{
    /// <summary>
    /// The hyphens cannot stand in a C# identifier, so the text has to be spelled out beside the
    /// member.
    /// </summary>
    [EnumMember(Value = "direction-to-subject")]
    DirectionToSubject = 0,
}
