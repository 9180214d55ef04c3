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

/// <summary>What a skill does for its athlete.</summary>
public enum BoostType
{
    None = 0,
    Buff = 1,

    /// <summary>It hinders an opponent.</summary>
    Debuff = 2,

    Range = 3,
    Cooldown = 4,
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
    public string Id { get; set; } = string.Empty;

    /// <summary>By this name the skill has its card and its picture.</summary>
    public string Asset { get; set; } = string.Empty;

    public SkillRarity Rarity { get; set; }

    public SkillCategory Category { get; set; }

    public Dictionary<int, SkillLevel> Levels { get; set; } = [];

    public string? UnlockAtLeague { get; set; }

    public int UsdValue { get; set; }

    /// <summary>Works by itself: it has no button.</summary>
    public bool IsPassive { get; set; }
}

public sealed class SkillLevel
{
    /// <summary>What the skill does at this level; the first one is shown.</summary>
    public List<Buff>? Buffs { get; set; }

    public Boosted? Boosted { get; set; }

    /// <summary>In seconds.</summary>
    public int Cooldown { get; set; }

    /// <summary>Seconds that a skill keeps its athlete moving.</summary>
    public float Duration { get; set; }

    public float Factor { get; set; }

    public int Level { get; set; }

    public string? Range { get; set; }

    public UpgradeCost UpgradeCost { get; set; } = new();
}

/// <param name="Factor">A fraction; above 0 it helps, otherwise it hinders.</param>
/// <param name="Duration">In seconds.</param>
/// <param name="Range">In words.</param>
public sealed record Buff(float Factor, float Duration, string? Range);

public sealed record Boosted(float Factor, string? Range);

public sealed class UpgradeCost
{
    public Shards Shards { get; set; } = new(Amount: 0);
}

public sealed record Shards(int Amount);

public sealed class SkillGroup
{
    public string? Id { get; set; }

    public string? Asset { get; set; }

    public string? Mode { get; set; }

    [JsonProperty("payload")]
    public SkillGroupPayload? SkillGroupPayload { get; set; }
}

public sealed class SkillGroupPayload
{
    public string? Type { get; set; }

    [JsonProperty("skills")]
    public List<Skill> Skillz { get; set; } = [];
}

public sealed class Skill
{
    public string Id { get; set; } = string.Empty;

    public int? Amount { get; set; }

    [JsonProperty("isNewItem")]
    public bool IsNew { get; set; }
}
