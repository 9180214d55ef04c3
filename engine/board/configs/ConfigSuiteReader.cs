using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

/// <summary>
/// Reads a whole configuration: the settings that the game server ships and the two texts of the board. What is wrong is named with
/// its section and key, and then nothing is loaded: half a configuration would end a match in the middle.
/// </summary>
public static class ConfigSuiteReader
{
    private const string BotsName = "classic";

    public static ConfigSuite Read(BoardSizes size, string settings, string presets, string formations) =>
        Read(size, ReadText<JObject>("gpeSettings", settings), presets, formations);

    public static ConfigSuite Read(BoardSizes size, JObject settings, string presets, string formations)
    {
        var sizeName = size.ToSizeString();
        var bots = Section(Section(settings, "decisionTrees"), BotsName);

        var actions = new ActionsCatalogConfig(
            ReadMap<string, AthleteActionData>(settings, "actions"),
            ReadMap<AthleteStaminaType, AthleteStaminaData>(settings, "stamina"),
            ReadMap<AthleteGestureType, float>(settings, "gestures"),
            ReadMap<string, AthleteSkillStaminaData>(settings, "skillsStamina"));
        var ranges = Named("ranges", () => new ActionsRangeCatalogConfig(
            ReadMap<ActionRangeType, ActionRangeData>(Section(settings, "ranges"), $"{sizeName}-board-action-ranges")));
        var trees = Named("decisionTrees", () => new BoardBotsConfig(
            ReadMap<AthleteRole, string>(bots, "roles"),
            ReadMap<string, string>(bots, "action-taps"),
            ReadMap<string, Bots.Parser.BTreeCompositeData>(bots, "trees"),
            ReadMap<string, ActionSkillActivationData>(bots, "skills-activation")));
        var boardPresets = ReadText<BoardPresetsConfig>($"{sizeName}-board-presets", presets);
        var boardFormations = ReadText<BoardFormationsConfig>($"{sizeName}-board-formations", formations);

        RequireAll(ranges.Catalog.Keys, "ranges");
        RequireAll(boardPresets.Areas.Keys, "areas");
        RequireAll(boardFormations.Formations.Keys, "formations");
        RequireAll(boardFormations.RingFormations.Keys, "rings");
        foreach (var state in Enum.GetValues<FormationState>())
        {
            RequireAll(boardFormations.Formations[state].Keys, $"formations, {state}");
            RequireAll(boardFormations.RingFormations[state].Keys, $"rings, {state}");
        }

        return new ConfigSuite(size, boardPresets, boardFormations, ranges, actions, trees);
    }

    private static T ReadText<T>(string name, string text) =>
        Named(name, () => JsonConvert.DeserializeObject<T>(text) ?? throw new JsonSerializationException("The text is empty."));

    private static JObject Section(JObject parent, string key) =>
        parent[key] as JObject ?? throw new InvalidDataException($"{key} is required but missing.");

    /// <summary>Entry by entry, so that a failure can name its key.</summary>
    private static Dictionary<TKey, TValue> ReadMap<TKey, TValue>(JObject parent, string section)
        where TKey : notnull
    {
        var map = new Dictionary<TKey, TValue>();
        foreach (var (name, token) in Section(parent, section))
        {
            Named($"{section}, {name}", () =>
                map[Key<TKey>(name)] = token!.ToObject<TValue>() ?? throw new JsonSerializationException("The entry is empty."));
        }

        return map;
    }

    private static TKey Key<TKey>(string name) => typeof(TKey) == typeof(string)
        ? (TKey)(object)name
        : (TKey)(EnumExtensions.FromMemberValue(typeof(TKey), name) ?? throw new JsonSerializationException($"Unrecognized enum: {name}"));

    private static void RequireAll<TEnum>(ICollection<TEnum> keys, string name)
        where TEnum : struct, Enum
    {
        foreach (var value in Enum.GetValues<TEnum>())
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
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException or KeyNotFoundException)
        {
            throw new InvalidDataException($"{name}: {e.Message}", e);
        }
    }
}
