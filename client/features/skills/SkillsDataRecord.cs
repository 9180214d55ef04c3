using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Skills;

public enum SkillRarity
{
    Rare = 0,
    Super = 1,
    Epic = 2,
    Legendary = 3,
    Mythic = 4,
    Core = 99,
}

public enum SkillCategory
{
    Pass = 0,
    Shot = 1,
    Guard = 2,
    Move = 3,
    Tackle = 4,
    Lob = 5,
}

/// <summary>The catalogue of all skills.</summary>
public sealed class SkillsDataRecord : BaseDataRecord
{
    [JsonProperty("skills", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<DetailedSkillData> Skills { get; private set; } = [];

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<SkillGroup> Widgets { get; private set; } = [];

    public Dictionary<string, DetailedSkillData> SortedSkills { get; } = [];

    public override IReadOnlyList<string> JsonAliases => ["skillsCollection"];

    public override string GetJSONName() => "catalog";
}

public sealed class DetailedSkillData
{
    [JsonProperty("id")]
    public string Id { get; set; } = string.Empty;

    /// <summary>By this name the skill has its card and its picture.</summary>
    [JsonProperty("asset")]
    public string Asset { get; set; } = string.Empty;

    [JsonProperty("rarity")]
    public SkillRarity Rarity { get; set; }

    [JsonProperty("category")]
    public SkillCategory Category { get; set; }

    [JsonProperty("levels")]
    public Dictionary<int, SkillLevel> Levels { get; set; } = [];

    [JsonProperty("unlockAtLeague")]
    public string? UnlockAtLeague { get; set; }

    [JsonProperty("usdValue")]
    public int UsdValue { get; set; }

    /// <summary>Works by itself: it has no button.</summary>
    [JsonProperty("isPassive")]
    public bool IsPassive { get; set; }
}

public sealed class SkillLevel
{
    /// <summary>What the skill does at this level; the first one is shown.</summary>
    [JsonProperty("buffs")]
    public List<Buff>? Buffs { get; set; }

    [JsonProperty("boosted")]
    public Boosted? Boosted { get; set; }

    /// <summary>In seconds.</summary>
    [JsonProperty("cooldown")]
    public int Cooldown { get; set; }

    /// <summary>Seconds that a skill keeps its athlete moving.</summary>
    [JsonProperty("duration")]
    public float Duration { get; set; }

    [JsonProperty("factor")]
    public float Factor { get; set; }

    [JsonProperty("level")]
    public int Level { get; set; }

    [JsonProperty("range")]
    public string? Range { get; set; }

    [JsonProperty("upgradeCost")]
    public UpgradeCost UpgradeCost { get; set; } = new();
}

/// <param name="Factor">A fraction; above 0 it helps, otherwise it hinders.</param>
/// <param name="Duration">In seconds.</param>
/// <param name="Range">In words.</param>
public sealed record Buff(
    [property: JsonProperty("factor")] float Factor,
    [property: JsonProperty("duration")] float Duration,
    [property: JsonProperty("range")] string? Range);

public sealed record Boosted([property: JsonProperty("factor")] float Factor, [property: JsonProperty("range")] string? Range);

public sealed class UpgradeCost
{
    [JsonProperty("shards")]
    public Shards Shards { get; set; } = new(Amount: 0);
}

public sealed record Shards([property: JsonProperty("amount")] int Amount);

public sealed class SkillGroup
{
    [JsonProperty("id")]
    public string? Id { get; set; }

    [JsonProperty("asset")]
    public string? Asset { get; set; }

    [JsonProperty("mode")]
    public string? Mode { get; set; }

    [JsonProperty("payload")]
    public SkillGroupPayload? SkillGroupPayload { get; set; }
}

public sealed class SkillGroupPayload
{
    [JsonProperty("type")]
    public string? Type { get; set; }

    [JsonProperty("skills")]
    public List<Skill> Skillz { get; set; } = [];
}

public sealed record Skill(
    [property: JsonProperty("id")] string Id,
    [property: JsonProperty("amount")] int? Amount,
    [property: JsonProperty("isNewItem")] bool IsNew);
