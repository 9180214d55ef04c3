using Engine.Bots.Parser;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

/// <summary>
/// Reads the parts of a configuration. What is wrong is named with its section and key, and a part that lacks something is refused: it
/// would end a match in the middle.
/// </summary>
public static class ConfigReader
{
    // What the rules and the bots ask for in every match. All else is needed only by those who name it.
    private static readonly BoardAreas[] Areas =
    [
        BoardAreas.MoveZone, BoardAreas.Gate, BoardAreas.GateKeep, BoardAreas.OpponentGate, BoardAreas.Box, BoardAreas.OpponentBox,
        BoardAreas.BackDefenseZone, BoardAreas.CentralDefenseZone, BoardAreas.ForwardDefenseZone,
        BoardAreas.BackOffenseZone, BoardAreas.CentralOffenseZone, BoardAreas.ForwardOffenseZone,
    ];

    private static readonly ActionRangeType[] Ranges =
    [
        ActionRangeType.Move, ActionRangeType.MoveScan, ActionRangeType.Clutter, ActionRangeType.MoveThreats, ActionRangeType.GuardThreats,
        ActionRangeType.InterceptThreats, ActionRangeType.GoalieInterceptThreats, ActionRangeType.Interception,
        ActionRangeType.GoalieInterception, ActionRangeType.ReceivePass, ActionRangeType.ReceivePassDirection,
        ActionRangeType.PassGroundedShort, ActionRangeType.ShotGroundedShort, ActionRangeType.TackleDirection, ActionRangeType.TackleShort,
        ActionRangeType.TackleMid, ActionRangeType.FormationZone, ActionRangeType.GoalieFormationZone, ActionRangeType.AthleteSpaceIntimate,
        ActionRangeType.AthleteSpaceNormal,
    ];

    // An unknown word in a file is a slip of the pen. A newer server, however, may send words that this client does not know.
    private static readonly JsonSerializerSettings Strict = new() { MissingMemberHandling = MissingMemberHandling.Error };

    /// <param name="name">What a failure calls the text.</param>
    /// <param name="text">The areas and positions.</param>
    /// <param name="bots">Their trees ask for further areas.</param>
    public static BoardPresetsConfig ReadPresets(string name, string text, BoardBotsConfig bots)
    {
        var presets = ReadText<BoardPresetsConfig>(name, text);
        RequireAll(Areas.Concat(bots.Trees.Values.SelectMany(AreasOf)), presets.Areas.Keys, "areas");
        var positions = presets.Positions.Where(places => places.Value.Count > 0).Select(places => places.Key);
        RequireAll([BoardPositions.Goal], [.. positions], "positions");
        return presets;
    }

    public static BoardFormationsConfig ReadFormations(string name, string text)
    {
        var formations = ReadText<BoardFormationsConfig>(name, text);
        RequireAll(Enum.GetValues<FormationState>(), formations.Formations.Keys, "formations");
        RequireAll(Enum.GetValues<FormationState>(), formations.RingFormations.Keys, "rings");
        foreach (var state in Enum.GetValues<FormationState>())
        {
            RequireAll(Enum.GetValues<FormationLine>(), formations.Formations[state].Keys, $"formations, {state}");
            RequireAll(Enum.GetValues<FormationLine>(), formations.RingFormations[state].Keys, $"rings, {state}");
        }

        return formations;
    }

    /// <param name="ranges">By their types.</param>
    /// <param name="actions">Each level of an action reaches as far as its range.</param>
    public static ActionsRangeCatalogConfig ReadRanges(JObject ranges, ActionsCatalogConfig actions) => Named("ranges", () =>
    {
        var catalog = new ActionsRangeCatalogConfig(ReadMap<ActionRangeType, ActionRangeData>("ranges", ranges));
        var levels = actions.Catalog.Values.OfType<OutcomesActionData>().SelectMany(action => action.Levels);
        RequireAll(Ranges.Concat(levels.Select(level => level.RangeType)), catalog.Catalog.Keys, "ranges");
        return catalog;
    });

    public static BoardBotsConfig ReadBots(JObject bots) => Named("decisionTrees", () => new BoardBotsConfig(
        ReadSection<AthleteRole, string>(bots, "roles"),
        ReadSection<string, string>(bots, "action-taps"),
        ReadSection<string, BTreeCompositeData>(bots, "trees"),
        ReadSection<string, ActionSkillActivationData>(bots, "skills-activation")));

    /// <summary>Entry by entry, so that a failure can name its key.</summary>
    public static Dictionary<TKey, TValue> ReadMap<TKey, TValue>(string section, JObject entries)
        where TKey : notnull
    {
        var map = new Dictionary<TKey, TValue>();
        foreach (var (name, token) in entries)
        {
            Named($"{section}, {name}", () =>
                map[Key<TKey>(name)] = token!.ToObject<TValue>() ?? throw new JsonSerializationException("The entry is empty."));
        }

        return map;
    }

    private static IEnumerable<BoardAreas> AreasOf(BTreeNodeData node)
    {
        var own = node.Conditions.OfType<AreasConditionData>().SelectMany(condition => condition.Areas);
        return node is BTreeCompositeData composite ? own.Concat(composite.Children.SelectMany(AreasOf)) : own;
    }

    private static T ReadText<T>(string name, string text) => Named(
        name, () => JsonConvert.DeserializeObject<T>(text, Strict) ?? throw new JsonSerializationException("The text is empty."));

    private static Dictionary<TKey, TValue> ReadSection<TKey, TValue>(JObject parent, string section)
        where TKey : notnull =>
        ReadMap<TKey, TValue>(section, parent[section] as JObject ?? throw new InvalidDataException($"{section} is required but missing."));

    private static TKey Key<TKey>(string name) => typeof(TKey) == typeof(string)
        ? (TKey)(object)name
        : (TKey)(EnumExtensions.FromMemberValue(typeof(TKey), name) ?? throw new JsonSerializationException($"Unrecognized enum: {name}"));

    private static void RequireAll<TEnum>(IEnumerable<TEnum> wanted, ICollection<TEnum> keys, string name)
        where TEnum : struct, Enum
    {
        foreach (var value in wanted)
        {
            if (!keys.Contains(value))
            {
                throw new InvalidDataException($"{name}: {value.GetMemberValue()} is required but missing.");
            }
        }
    }

    private static T Named<T>(string name, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception e) when (
            e is JsonException or InvalidOperationException or ArgumentException or KeyNotFoundException or NotSupportedException
                or InvalidCastException)
        {
            throw new InvalidDataException($"{name}: {e.Message}", e);
        }
    }
}
