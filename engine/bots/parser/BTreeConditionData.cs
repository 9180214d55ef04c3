using System.Runtime.Serialization;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Heatmaps;
using Newtonsoft.Json;

namespace Engine.Bots.Parser;

[JsonConverter(typeof(WireEnumConverter))]
public enum ConditionType
{
    [EnumMember(Value = "check-match-state")] CheckMatchState,
    [EnumMember(Value = "check-match-state-require-pass")] CheckMatchStateRequirePass,
    [EnumMember(Value = "check-ball-possession-state")] CheckBallPossessionState,
    [EnumMember(Value = "check-ball-state")] CheckBallState,
    [EnumMember(Value = "check-guarded-level")] CheckGuardedLevel,
    [EnumMember(Value = "check-has-pass")] CheckHasPass,
    [EnumMember(Value = "check-has-tackle")] CheckHasTackle,
    [EnumMember(Value = "check-has-slide-tackle")] CheckHasSlideTackle,
    [EnumMember(Value = "check-has-shot")] CheckHasShot,
    [EnumMember(Value = "check-has-defense-position")] CheckHasDefensePosition,
    [EnumMember(Value = "check-has-holder-match-up")] CheckHasHolderMatchUp,
    [EnumMember(Value = "check-ball-proximity-rank")] CheckBallProximityRank,
    [EnumMember(Value = "check-block-proximity-rank")] CheckBlockProximityRank,
    [EnumMember(Value = "check-receive-pass-proximity-rank")] CheckReceivePassProximityRank,
    [EnumMember(Value = "check-distance-to-ball")] CheckDistanceToBall,
    [EnumMember(Value = "check-is-in-area")] CheckIsInArea,
    [EnumMember(Value = "check-is-ball-in-area")] CheckIsBallInArea,
    [EnumMember(Value = "check-is-role")] CheckIsRole,
    [EnumMember(Value = "check-distance-to-formation")] CheckDistanceToFormation,
    [EnumMember(Value = "check-is-out-of-move-zone")] CheckIsOutOfMoveZone,
    [EnumMember(Value = "check-broken-defense-line-level")] CheckBrokenDefenseLineLevel,
    [EnumMember(Value = "check-distance-to-match-up")] CheckDistanceToMatchUp,
    [EnumMember(Value = "check-is-holder-role")] CheckIsHolderRole,
    [EnumMember(Value = "check-time-left")] CheckTimeLeft,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum LevelVolume
{
    [EnumMember(Value = "none")] None,
    [EnumMember(Value = "low")] Low,
    [EnumMember(Value = "medium")] Medium,
    [EnumMember(Value = "high")] High,
    [EnumMember(Value = "very-high")] VeryHigh,
    [EnumMember(Value = "extreme")] Extreme,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum LevelCompareType
{
    [EnumMember(Value = "higher-than")] HigherThan,
    [EnumMember(Value = "lower-than")] LowerThan,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum RankCompareType
{
    [EnumMember(Value = "higher-than")] HigherThan,
    [EnumMember(Value = "lower-than")] LowerThan,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum RankGroupType
{
    [EnumMember(Value = "teammates")] Teammates,
    [EnumMember(Value = "opponents")] Opponents,
    [EnumMember(Value = "all-athletes")] AllAthletes,
}

/// <summary>A condition as a tree's definition describes it. The reader fills it key by key.</summary>
[JsonConverter(typeof(BTreeConditionsConvertor))]
public abstract class BTreeConditionData(ConditionType type)
{
    [JsonProperty("type")] public ConditionType Type { get; } = type;
}

public sealed class MatchStateConditionData() : BTreeConditionData(ConditionType.CheckMatchState)
{
    [JsonProperty("state")] public MatchState State { get; private set; }
}

public sealed class MatchStateRequirePassConditionData() : BTreeConditionData(ConditionType.CheckMatchStateRequirePass);

public sealed class BallPossessionStateConditionData() : BTreeConditionData(ConditionType.CheckBallPossessionState)
{
    [JsonProperty("state")] public BallPossessionState TargetState { get; private set; }
}

public sealed class BallStateConditionData() : BTreeConditionData(ConditionType.CheckBallState)
{
    [JsonProperty("state")] public BallState TargetState { get; private set; }
}

public sealed class TimeLeftConditionData() : BTreeConditionData(ConditionType.CheckTimeLeft)
{
    [JsonProperty("seconds")] public float TimeLeft { get; private set; }

    [JsonProperty("compare")] public RankCompareType Compare { get; private set; }
}

public abstract class AreasConditionData(ConditionType type) : BTreeConditionData(type)
{
    [JsonProperty("areas", Required = Required.DisallowNull)] public List<BoardAreas> Areas { get; private set; } = [];
}

public sealed class IsInAreaConditionData() : AreasConditionData(ConditionType.CheckIsInArea);

public sealed class IsBallInAreaConditionData() : AreasConditionData(ConditionType.CheckIsBallInArea);

public abstract class RolesConditionData(ConditionType type) : BTreeConditionData(type)
{
    [JsonProperty("roles", Required = Required.DisallowNull)] public List<AthleteRole> Roles { get; private set; } = [];
}

public sealed class IsRoleConditionData() : RolesConditionData(ConditionType.CheckIsRole);

public sealed class IsHolderRoleConditionData() : RolesConditionData(ConditionType.CheckIsHolderRole);

public sealed class IsOutOfMoveZoneConditionData() : BTreeConditionData(ConditionType.CheckIsOutOfMoveZone);

public abstract class CompareLevelConditionData(ConditionType type) : BTreeConditionData(type)
{
    [JsonProperty("level")] public LevelVolume Level { get; private set; }

    [JsonProperty("compare")] public LevelCompareType Compare { get; private set; }

    /// <summary>The score that each level stands for; the condition has its own when none is given.</summary>
    [JsonProperty("thresholds")]
    [JsonConverter(typeof(ConfigMapConverter<LevelVolume, float>))]
    public Dictionary<LevelVolume, float>? Thresholds { get; internal set; }
}

public sealed class HasDefensePositionConditionData() : CompareLevelConditionData(ConditionType.CheckHasDefensePosition);

public sealed class BrokenDefenseLineLevelConditionData() : CompareLevelConditionData(ConditionType.CheckBrokenDefenseLineLevel);

public abstract class HeatCompareLevelConditionData(ConditionType type, HeatMapType mapType) : CompareLevelConditionData(type)
{
    public HeatMapType MapType { get; } = mapType;
}

public sealed class GuardedLevelConditionData() : HeatCompareLevelConditionData(ConditionType.CheckGuardedLevel, HeatMapType.GuardLevel);

public abstract class ActionCompareLevelConditionData(ConditionType type) : CompareLevelConditionData(type)
{
    [JsonProperty("block-skills")] public bool BlockSkills { get; private set; }

    /// <summary>The actions that the condition looks for, each with its level.</summary>
    public abstract Dictionary<AthleteActionType, int> ActionTypes { get; }
}

public sealed class HasPassConditionData() : ActionCompareLevelConditionData(ConditionType.CheckHasPass)
{
    public override Dictionary<AthleteActionType, int> ActionTypes =>
        new() { [AthleteActionType.PassGroundedIntent] = 1, [AthleteActionType.PassLoftedIntent] = 1 };
}

public sealed class HasTackleConditionData() : ActionCompareLevelConditionData(ConditionType.CheckHasTackle)
{
    public override Dictionary<AthleteActionType, int> ActionTypes => new() { [AthleteActionType.TackleIntent] = 1 };
}

public sealed class HasSlideTackleConditionData() : ActionCompareLevelConditionData(ConditionType.CheckHasSlideTackle)
{
    public override Dictionary<AthleteActionType, int> ActionTypes => new() { [AthleteActionType.SlideTackleIntent] = 1 };
}

public sealed class HasShotConditionData() : ActionCompareLevelConditionData(ConditionType.CheckHasShot)
{
    public override Dictionary<AthleteActionType, int> ActionTypes =>
        new() { [AthleteActionType.ShotGroundedIntent] = 1, [AthleteActionType.ShotLoftedIntent] = 1 };
}

public abstract class RankConditionData(ConditionType type) : BTreeConditionData(type)
{
    [JsonProperty("rank")] public int Rank { get; private set; }

    [JsonProperty("compare")] public RankCompareType Compare { get; private set; }

    [JsonProperty("group")] public RankGroupType Group { get; private set; }
}

public sealed class HasHolderMatchUpConditionData() : RankConditionData(ConditionType.CheckHasHolderMatchUp);

public sealed class BallProximityRankConditionData() : RankConditionData(ConditionType.CheckBallProximityRank);

public sealed class BlockProximityRankConditionData() : RankConditionData(ConditionType.CheckBlockProximityRank);

public sealed class ReceivePassProximityRankConditionData() : RankConditionData(ConditionType.CheckReceivePassProximityRank);

public abstract class DistanceConditionData(ConditionType type) : BTreeConditionData(type)
{
    [JsonProperty("distance")] public int Distance { get; private set; }

    [JsonProperty("compare")] public RankCompareType Compare { get; private set; }
}

public sealed class DistanceToBallConditionData() : DistanceConditionData(ConditionType.CheckDistanceToBall);

public sealed class DistanceToFormationConditionData() : DistanceConditionData(ConditionType.CheckDistanceToFormation);

public sealed class DistanceToMatchUpConditionData() : DistanceConditionData(ConditionType.CheckDistanceToMatchUp);
