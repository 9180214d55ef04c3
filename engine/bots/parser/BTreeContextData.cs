/*
 * Describes the contexts that a definition can hang on a node, one sealed class for each kind with
 * just the settings that kind needs. BTreeContextsConvertor makes them through their constructors,
 * and BTreeMapper picks the running provider by the class of the object.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Bots.Parser;

[JsonConverter(typeof(WireEnumConverter))]
public enum BTreeContextType
{
    [EnumMember(Value = "duration")] Duration,
    [EnumMember(Value = "formation-patrol")] FormationPatrol,
    [EnumMember(Value = "patrol")] Patrol,
    [EnumMember(Value = "repeat")] Repeat,
    [EnumMember(Value = "match-up")] MatchUp,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum MatchUpType
{
    [EnumMember(Value = "ball-holder")] BallHolder,
    [EnumMember(Value = "defense")] Defense,
}

[JsonConverter(typeof(BTreeContextsConvertor))]
public abstract class BTreeContextData(BTreeContextType type)
{
    /// <summary>
    /// Each subclass passes its own fixed value, so class and Type cannot disagree.
    /// </summary>
    [JsonProperty("type")] public BTreeContextType Type { get; } = type;
}

/// <summary>Keeps a branch for some seconds: exactly so long for the best athletes, up to the factor longer for the weakest.</summary>
public sealed class DurationContextData(float seconds, float lowLevelFactor) : BTreeContextData(BTreeContextType.Duration)
{
    [JsonProperty("seconds")] public float Seconds { get; } = seconds;

    /// <summary>
    /// BTreeContextsConvertor passes 4 as the default for this key and 0 for the seconds.
    /// </summary>
    [JsonProperty("low-level-factor")] public float LowLevelFactor { get; } = lowLevelFactor;
}

public sealed class FormationPatrolContextData() : BTreeContextData(BTreeContextType.FormationPatrol);

public sealed class PatrolContextData(Vector2 center) : BTreeContextData(BTreeContextType.Patrol)
{
    [JsonProperty("center")] public Vector2 Center { get; } = center;
}

public sealed class RepeatContextData(int count) : BTreeContextData(BTreeContextType.Repeat)
{
    [JsonProperty("count")] public int Count { get; } = count;
}

public sealed class MatchUpContextData(MatchUpType matchUpType, int proximityRank) : BTreeContextData(BTreeContextType.MatchUp)
{
    [JsonProperty("match")] public MatchUpType MatchUpType { get; } = matchUpType;

    /// <summary>
    /// The converter reads this key by its own literal, so renaming it here alone would not change
    /// what is read.
    /// </summary>
    [JsonProperty("proximity-rank")] public int ProximityRank { get; } = proximityRank;
}
