/*
 * Names for the rectangles of the pitch, each with a fixed number and a lower-case text name.
 * First come the move zone, gates and boxes, then six groups that each have a zone, a left, a mid
 * and a right, and last a zone each for defense and offense. The enum holds no coordinates and
 * does not link one area to another.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>The named rectangles of the pitch, as the side that owns the presets sees them.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum BoardAreas
{
    /// <summary>
    /// Zero, so a field of this type that nothing sets reads as MoveZone.
    /// </summary>
    [EnumMember(Value = "move-zone")]
    MoveZone = 0,

    [EnumMember(Value = "gate")]
    Gate = 1,

    [EnumMember(Value = "gate-keep")]
    GateKeep = 2,

    [EnumMember(Value = "opponent-gate")]
    OpponentGate = 3,

    [EnumMember(Value = "opponent-gate-keep")]
    OpponentGateKeep = 4,

    [EnumMember(Value = "box")]
    Box = 5,

    [EnumMember(Value = "opponent-box")]
    OpponentBox = 6,

    /// <summary>
    /// From here each group takes four numbers in the order zone, left, mid, right. Counting groups
    /// from 0, the zone of group n is 7 + 4n: the central offense is group 4 and starts at 23.
    /// </summary>
    [EnumMember(Value = "back-defense-zone")]
    BackDefenseZone = 7,

    [EnumMember(Value = "back-defense-left")]
    BackDefenseLeft = 8,

    [EnumMember(Value = "back-defense-mid")]
    BackDefenseMid = 9,

    [EnumMember(Value = "back-defense-right")]
    BackDefenseRight = 10,

    [EnumMember(Value = "central-defense-zone")]
    CentralDefenseZone = 11,

    [EnumMember(Value = "central-defense-left")]
    CentralDefenseLeft = 12,

    [EnumMember(Value = "central-defense-mid")]
    CentralDefenseMid = 13,

    [EnumMember(Value = "central-defense-right")]
    CentralDefenseRight = 14,

    [EnumMember(Value = "forward-defense-zone")]
    ForwardDefenseZone = 15,

    [EnumMember(Value = "forward-defense-left")]
    ForwardDefenseLeft = 16,

    [EnumMember(Value = "forward-defense-mid")]
    ForwardDefenseMid = 17,

    [EnumMember(Value = "forward-defense-right")]
    ForwardDefenseRight = 18,

    /// <summary>
    /// The offense groups repeat the defense groups 12 numbers higher: BackDefenseLeft is 8,
    /// BackOffenseLeft is 20.
    /// </summary>
    [EnumMember(Value = "back-offense-zone")]
    BackOffenseZone = 19,

    [EnumMember(Value = "back-offense-left")]
    BackOffenseLeft = 20,

    [EnumMember(Value = "back-offense-mid")]
    BackOffenseMid = 21,

    [EnumMember(Value = "back-offense-right")]
    BackOffenseRight = 22,

    [EnumMember(Value = "central-offense-zone")]
    CentralOffenseZone = 23,

    [EnumMember(Value = "central-offense-left")]
    CentralOffenseLeft = 24,

    [EnumMember(Value = "central-offense-mid")]
    CentralOffenseMid = 25,

    [EnumMember(Value = "central-offense-right")]
    CentralOffenseRight = 26,

    [EnumMember(Value = "forward-offense-zone")]
    ForwardOffenseZone = 27,

    [EnumMember(Value = "forward-offense-left")]
    ForwardOffenseLeft = 28,

    [EnumMember(Value = "forward-offense-mid")]
    ForwardOffenseMid = 29,

    [EnumMember(Value = "forward-offense-right")]
    ForwardOffenseRight = 30,

    /// <summary>
    /// The pattern of four ends here: the number after this zone is OffenseZone, not a left part.
    /// </summary>
    [EnumMember(Value = "defense-zone")]
    DefenseZone = 31,

    [EnumMember(Value = "offense-zone")]
    OffenseZone = 32,
}
