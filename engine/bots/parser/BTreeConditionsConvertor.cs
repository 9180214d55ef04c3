/*
 * Turns the JSON of one condition into a filled record of the class its type calls for, and holds
 * the table that links each condition type to its record and its running node. Read looks the type
 * up in Kinds, makes an empty record, checks that the keys its family cannot do without are
 * present, and then lets the serializer fill it. BTreeMapper uses the same table later to build
 * the node, so one entry serves both reading and building.
 */
using Engine.Bots.Conditions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Bots.Parser;

/// <summary>What a tree's definition says about a condition, and the node that works by it.</summary>
internal sealed record ConditionKind(Func<BTreeConditionData> Record, Func<BTreeConditionPayload, BTreeCondition> Node);

/// <summary>Reads conditions. Each kind takes the keys that its record names.</summary>
public sealed class BTreeConditionsConvertor : DataJsonConverter<BTreeConditionData>
{
    /// <summary>
    /// The key of each entry comes from running its Record factory once and asking the result for
    /// its Type. Two entries with the same Type make ToDictionary throw while the class is
    /// initialised, so every use of the table would then fail. Record is a factory and not a shared
    /// instance because Read writes into what it returns.
    /// </summary>
    internal static readonly Dictionary<ConditionType, ConditionKind> Kinds = new ConditionKind[]
    {
        new(() => new MatchStateConditionData(), payload => new MatchStateCondition(payload)),
        new(() => new MatchStateRequirePassConditionData(), payload => new MatchStateRequirePassCondition(payload)),
        new(() => new BallPossessionStateConditionData(), payload => new BallPossessionStateCondition(payload)),
        new(() => new BallStateConditionData(), payload => new BallStateCondition(payload)),
        new(() => new TimeLeftConditionData(), payload => new TimeLeftCondition(payload)),
        new(() => new BallProximityRankConditionData(), payload => new BallProximityRankCondition(payload)),
        new(() => new BlockProximityRankConditionData(), payload => new BlockProximityRankCondition(payload)),
        new(() => new ReceivePassProximityRankConditionData(), payload => new ReceivePassProximityRankCondition(payload)),
        new(() => new DistanceToBallConditionData(), payload => new DistanceToBallCondition(payload)),
        new(() => new DistanceToFormationConditionData(), payload => new DistanceToFormationCondition(payload)),
        new(() => new DistanceToMatchUpConditionData(), payload => new DistanceToMatchUpCondition(payload)),
        new(() => new HasDefensePositionConditionData(), payload => new HasDefensePositionCondition(payload)),
        new(() => new HasHolderMatchUpConditionData(), payload => new HasHolderMatchUpCondition(payload)),
        new(() => new IsInAreaConditionData(), payload => new IsInAreaCondition(payload)),
        new(() => new IsBallInAreaConditionData(), payload => new IsBallInAreaCondition(payload)),
        new(() => new GuardedLevelConditionData(), payload => new GuardedLevelCondition(payload)),
        new(() => new HasPassConditionData(), payload => new HasPassCondition(payload)),
        new(() => new HasTackleConditionData(), payload => new HasTackleCondition(payload)),
        new(() => new HasSlideTackleConditionData(), payload => new HasSlideTackleCondition(payload)),
        new(() => new HasShotConditionData(), payload => new HasShotCondition(payload)),
        new(() => new IsRoleConditionData(), payload => new IsRoleCondition(payload)),
        new(() => new IsHolderRoleConditionData(), payload => new IsHolderRoleCondition(payload)),
        new(() => new BrokenDefenseLineLevelConditionData(), payload => new BrokenDefenseLineLevelCondition(payload)),
        new(() => new IsOutOfMoveZoneConditionData(), payload => new IsOutOfMoveZoneCondition(payload)),
    }.ToDictionary(kind => kind.Record().Type);

    protected override BTreeConditionData Read(JObject source, JsonSerializer serializer)
    {
        // A type that has no entry in Kinds ends here with a KeyNotFoundException, before a key is
        // checked.
        var condition = Kinds[GetEnum(source, "type", ConditionType.CheckMatchState)].Record();
        foreach (var (key, name) in RequiredKeys(condition))
        {
            // The check must come before Populate: afterwards a missing number would look the same
            // as one written as its default. Only presence counts, so a key whose value is null
            // passes.
            if (!source.ContainsKey(key))
            {
                throw new NotSupportedException($"{name} is required for {condition.Type} {Family(condition)}.");
            }
        }

        // Populate fills the record made above, which keeps the concrete class that Kinds chose.
        using var reader = source.CreateReader();
        serializer.Populate(reader, condition);
        return condition;
    }

    /// <summary>
    /// Pairs the JSON key with the name shown in the error. The first missing pair is the one
    /// reported: a rank condition with neither key fails on "Rank", one with only "rank" fails on
    /// "CompareType".
    /// </summary>
    private static (string Key, string Name)[] RequiredKeys(BTreeConditionData condition) => condition switch
    {
        RankConditionData => [("rank", "Rank"), ("compare", "CompareType")],
        CompareLevelConditionData => [("level", "LevelVolume"), ("compare", "LevelCompareType")],
        DistanceConditionData => [("distance", "Distance"), ("compare", "CompareType")],

        // Without them the condition would silently never hold.
        AreasConditionData => [("areas", "Areas")],
        RolesConditionData => [("roles", "Roles")],
        _ => [],
    };

    /// <summary>
    /// Serves the error text only; area and role conditions come out as plain "condition".
    /// </summary>
    private static string Family(BTreeConditionData condition) => condition switch
    {
        RankConditionData => "rankConditionData",
        CompareLevelConditionData => nameof(CompareLevelConditionData),
        DistanceConditionData => nameof(DistanceConditionData),
        _ => "condition",
    };
}
