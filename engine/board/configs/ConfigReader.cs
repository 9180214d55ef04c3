using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

/// <summary>
/// Reads the parts of a configuration. What is wrong is named with its section and key, and a part that lacks something is refused: it
/// would end a match in the middle.
/// </summary>
public static class ConfigReader
{
    public static BoardPresetsConfig ReadPresets(string name, string text)
    {
        var presets = ReadText<BoardPresetsConfig>(name, text);
        RequireAll(presets.Areas.Keys, "areas");
        return presets;
    }

    public static BoardFormationsConfig ReadFormations(string name, string text)
    {
        var formations = ReadText<BoardFormationsConfig>(name, text);
        RequireAll(formations.Formations.Keys, "formations");
        RequireAll(formations.RingFormations.Keys, "rings");
        foreach (var state in Enum.GetValues<FormationState>())
        {
            RequireAll(formations.Formations[state].Keys, $"formations, {state}");
            RequireAll(formations.RingFormations[state].Keys, $"rings, {state}");
        }

        return formations;
    }

    public static ActionsRangeCatalogConfig ReadRanges(JObject ranges) => Named("ranges", () =>
    {
        var catalog = new ActionsRangeCatalogConfig(ReadMap<ActionRangeType, ActionRangeData>("ranges", ranges));
        RequireAll(catalog.Catalog.Keys, "ranges");
        return catalog;
    });

    public static BoardBotsConfig ReadBots(JObject bots) => Named("decisionTrees", () => new BoardBotsConfig(
        ReadSection<AthleteRole, string>(bots, "roles"),
        ReadSection<string, string>(bots, "action-taps"),
        ReadSection<string, Bots.Parser.BTreeCompositeData>(bots, "trees"),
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

    private static T ReadText<T>(string name, string text) =>
        Named(name, () => JsonConvert.DeserializeObject<T>(text) ?? throw new JsonSerializationException("The text is empty."));

    private static Dictionary<TKey, TValue> ReadSection<TKey, TValue>(JObject parent, string section)
        where TKey : notnull =>
        ReadMap<TKey, TValue>(section, parent[section] as JObject ?? throw new InvalidDataException($"{section} is required but missing."));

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
