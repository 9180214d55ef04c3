using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Bots.Parser;

/// <summary>Reads conditions. Each kind takes the keys that its record names.</summary>
public sealed class BTreeConditionsConvertor : DataJsonConverter<BTreeConditionData>
{
    private static readonly Dictionary<ConditionType, Func<BTreeConditionData>> Records = new Func<BTreeConditionData>[]
    {
        () => new MatchStateConditionData(),
        () => new MatchStateRequirePassConditionData(),
        () => new BallPossessionStateConditionData(),
        () => new BallStateConditionData(),
        () => new GuardedLevelConditionData(),
        () => new HasPassConditionData(),
        () => new HasTackleConditionData(),
        () => new HasSlideTackleConditionData(),
        () => new HasShotConditionData(),
        () => new HasDefensePositionConditionData(),
        () => new HasHolderMatchUpConditionData(),
        () => new BallProximityRankConditionData(),
        () => new BlockProximityRankConditionData(),
        () => new ReceivePassProximityRankConditionData(),
        () => new DistanceToBallConditionData(),
        () => new IsInAreaConditionData(),
        () => new IsBallInAreaConditionData(),
        () => new IsRoleConditionData(),
        () => new DistanceToFormationConditionData(),
        () => new IsOutOfMoveZoneConditionData(),
        () => new BrokenDefenseLineLevelConditionData(),
        () => new DistanceToMatchUpConditionData(),
        () => new IsHolderRoleConditionData(),
        () => new TimeLeftConditionData(),
    }.ToDictionary(create => create().Type);

    protected override BTreeConditionData Read(JObject source, JsonSerializer serializer)
    {
        var condition = Records[GetEnum(source, "type", ConditionType.CheckMatchState)]();
        foreach (var (key, name) in RequiredKeys(condition))
        {
            if (!source.ContainsKey(key))
            {
                throw new NotSupportedException($"{name} is required for {condition.Type} {Family(condition)}.");
            }
        }

        using var reader = source.CreateReader();
        serializer.Populate(reader, condition);
        return condition;
    }

    private static (string Key, string Name)[] RequiredKeys(BTreeConditionData condition) => condition switch
    {
        RankConditionData => [("rank", "Rank"), ("compare", "CompareType")],
        CompareLevelConditionData => [("level", "LevelVolume"), ("compare", "LevelCompareType")],
        DistanceConditionData => [("distance", "Distance"), ("compare", "CompareType")],

        // Without them the condition would never hold, and nobody would notice.
        AreasConditionData => [("areas", "Areas")],
        RolesConditionData => [("roles", "Roles")],
        _ => [],
    };

    private static string Family(BTreeConditionData condition) => condition switch
    {
        RankConditionData => "rankConditionData",
        CompareLevelConditionData => nameof(CompareLevelConditionData),
        DistanceConditionData => nameof(DistanceConditionData),
        _ => "condition",
    };
}
