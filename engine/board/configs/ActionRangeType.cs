/*
 * Keys for the table of reaches: an action's level names one through its RangeType, and
 * ActionsRangeCatalogConfig uses it to find the range data and to build heat maps. The lookup is a
 * plain dictionary index, so a kind that is asked for but has no entry in the catalog throws
 * KeyNotFoundException. Each member carries a fixed number and a lower-case text name.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

[JsonConverter(typeof(WireEnumConverter))]
public enum ActionRangeType
{
    /// <summary>
    /// Zero is also what a field of this type holds when nothing sets it, so an unset range reads
    /// as Hold.
    /// </summary>
    [EnumMember(Value = "hold")]
    Hold = 0,

    [EnumMember(Value = "move")]
    Move = 1,

    [EnumMember(Value = "move-scan")]
    MoveScan = 2,

    [EnumMember(Value = "pickup-ball")]
    PickupBall = 3,

    [EnumMember(Value = "clutter")]
    Clutter = 4,

    /// <summary>
    /// Each length is a key of its own: a missing long reach is not replaced by the short one. The
    /// lofted passes repeat these three in the same order, three numbers higher.
    /// </summary>
    [EnumMember(Value = "pass-grounded-short")]
    PassGroundedShort = 5,

    [EnumMember(Value = "pass-grounded-long")]
    PassGroundedLong = 6,

    [EnumMember(Value = "pass-grounded-super-long")]
    PassGroundedSuperLong = 7,

    [EnumMember(Value = "pass-lofted-short")]
    PassLoftedShort = 8,

    [EnumMember(Value = "pass-lofted-long")]
    PassLoftedLong = 9,

    [EnumMember(Value = "pass-lofted-super-long")]
    PassLoftedSuperLong = 10,

    [EnumMember(Value = "receive-pass")]
    ReceivePass = 11,

    [EnumMember(Value = "receive-pass-direction")]
    ReceivePassDirection = 12,

    [EnumMember(Value = "move-threats")]
    MoveThreats = 13,

    [EnumMember(Value = "guard-threats")]
    GuardThreats = 14,

    [EnumMember(Value = "formation-zone")]
    FormationZone = 15,

    [EnumMember(Value = "goalie-formation-zone")]
    GoalieFormationZone = 16,

    [EnumMember(Value = "intercept-threats")]
    InterceptThreats = 17,

    [EnumMember(Value = "interception")]
    Interception = 18,

    [EnumMember(Value = "goalie-intercept-threats")]
    GoalieInterceptThreats = 19,

    [EnumMember(Value = "goalie-interception")]
    GoalieInterception = 20,

    [EnumMember(Value = "defend-ball")]
    DefendBall = 21,

    [EnumMember(Value = "tackle-super-short")]
    TackleSuperShort = 22,

    [EnumMember(Value = "tackle-short")]
    TackleShort = 23,

    [EnumMember(Value = "tackle-mid")]
    TackleMid = 24,

    [EnumMember(Value = "tackle-direction")]
    TackleDirection = 25,

    [EnumMember(Value = "slide-tackle-direction")]
    SlideTackleDirection = 26,

    [EnumMember(Value = "shot-grounded-short")]
    ShotGroundedShort = 27,

    [EnumMember(Value = "shot-grounded-long")]
    ShotGroundedLong = 28,

    [EnumMember(Value = "shot-lofted-short")]
    ShotLoftedShort = 29,

    [EnumMember(Value = "shot-lofted-long")]
    ShotLoftedLong = 30,

    [EnumMember(Value = "header")]
    Header = 31,

    [EnumMember(Value = "athlete-space-normal")]
    AthleteSpaceNormal = 32,

    /// <summary>
    /// The numbers run from 0 to 33 without a gap; a new kind added after this one leaves the
    /// others unchanged.
    /// </summary>
    [EnumMember(Value = "athlete-space-intimate")]
    AthleteSpaceIntimate = 33,
}
