/*
 * Describes how a task weighs its options, as a strategy type plus settings for the ring
 * strategies that take them. BTreeStrategyConvertor turns the JSON into one of these classes, and
 * BTreeMapper.ParseStrategies makes the running strategies from them in the same order. A new
 * strategy needs an enum member with its wire name and an arm in the mapper, and a class and a
 * converter arm too if it has settings.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Bots.Parser;

[JsonConverter(typeof(WireEnumConverter))]
public enum TaskStrategyType
{
    [EnumMember(Value = "move-avoid-clutter")] MoveAvoidClutter,
    [EnumMember(Value = "move-avoid-threats")] MoveAvoidThreats,
    [EnumMember(Value = "move-favor-ball")] MoveFavorBall,
    [EnumMember(Value = "move-favor-ball-holder-block")] MoveFavorBallHolderBlock,
    [EnumMember(Value = "move-favor-ball-gate-block")] MoveFavorBallGateBlock,
    [EnumMember(Value = "move-favor-formation")] MoveFavorFormation,
    [EnumMember(Value = "move-favor-opponent-gate")] MoveFavorOpponentGate,
    [EnumMember(Value = "move-favor-gate-keep")] MoveFavorGateKeep,
    [EnumMember(Value = "move-formation-patrol")] MoveFormationPatrol,
    [EnumMember(Value = "move-favor-move-zone")] MoveFavorMoveZone,
    /// <summary>
    /// This and the next four all become a MoveFavorMatchUpSpace, which receives the type to tell
    /// them apart.
    /// </summary>
    [EnumMember(Value = "move-favor-match-up-space-2")] MoveFavorMatchUpSpace2,
    [EnumMember(Value = "move-favor-match-up-space-3")] MoveFavorMatchUpSpace3,
    [EnumMember(Value = "move-favor-match-up-space-4")] MoveFavorMatchUpSpace4,
    [EnumMember(Value = "move-favor-match-up-space-5")] MoveFavorMatchUpSpace5,
    [EnumMember(Value = "move-favor-match-up-space-6")] MoveFavorMatchUpSpace6,
    /// <summary>
    /// The wire names of the three ring types leave out the "on" of the member names, so one cannot
    /// be derived from the other.
    /// </summary>
    [EnumMember(Value = "move-opponent-ring")] MoveOnOpponentRing,
    [EnumMember(Value = "move-teammate-ring")] MoveOnTeammateRing,
    [EnumMember(Value = "move-formation-ring")] MoveOnFormationRing,
    [EnumMember(Value = "move-score-favor-formation")] MoveScoreFavorFormation,
    [EnumMember(Value = "move-score-favor-gate")] MoveScoreFavorGate,
    [EnumMember(Value = "move-score-favor-opponent-gate")] MoveScoreFavorOpponentGate,

    // Made by the tasks themselves; no definition may ask for them.
    ScorePassGrounded,
    ScorePassLofted,
    DirectionalScorePassGrounded,
    DirectionalScorePassLofted,
    ScorePassThroughSelf,
    ScorePassLoose,
    /// <summary>
    /// Unlike its neighbours it has a wire name and an arm in the mapper, so definitions can use
    /// it.
    /// </summary>
    [EnumMember(Value = "pass-favor-offense")] PassFavorOffense,
    [EnumMember(Value = "joystick-input")] JoystickInput,
    /// <summary>
    /// This and the next two have no arm in ParseSimpleStrategy, so a definition carrying one would
    /// throw when the tree is built.
    /// </summary>
    ScoreShotShort,
    DirectionalScoreShot,
    ScoreCoreAction,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum RingMoveType
{
    [EnumMember(Value = "gate-keep")] GateKeep,
    [EnumMember(Value = "block-pass")] BlockPass,
    [EnumMember(Value = "receive-pass")] ReceivePass,
}

[JsonConverter(typeof(BTreeStrategyConvertor))]
public abstract class BTreeTaskStrategyData(TaskStrategyType type)
{
    [JsonProperty("type")] public TaskStrategyType Type { get; } = type;
}

/// <summary>A strategy that is told by its name alone.</summary>
public sealed class SimpleStrategyData(TaskStrategyType type) : BTreeTaskStrategyData(type);

/// <summary>
/// The converter passes GateKeep and a distance of 0 as the defaults for these settings.
/// </summary>
public abstract class MoveRingStrategyData(TaskStrategyType type, RingMoveType moveType, int distance) : BTreeTaskStrategyData(type)
{
    [JsonProperty("move-type")] public RingMoveType MoveType { get; } = moveType;

    [JsonProperty("distance")] public int Distance { get; } = distance;
}

public sealed class MoveOpponentRingStrategyData(RingMoveType moveType, int distance)
    : MoveRingStrategyData(TaskStrategyType.MoveOnOpponentRing, moveType, distance);

public sealed class MoveTeammateRingStrategyData(RingMoveType moveType, int distance)
    : MoveRingStrategyData(TaskStrategyType.MoveOnTeammateRing, moveType, distance);

/// <summary>
/// Derives from the plain base and not from MoveRingStrategyData, as it has neither a move type nor
/// a distance.
/// </summary>
public sealed class MoveFormationRingStrategyData() : BTreeTaskStrategyData(TaskStrategyType.MoveOnFormationRing);
