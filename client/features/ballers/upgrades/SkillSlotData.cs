using System.Runtime.Serialization;
using Client.Features.Skills;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Ballers.Upgrades;

/// <summary>A skill that an athlete has or could learn.</summary>
public sealed record SkillSlotData
{
    public const string Upgraded = "upgraded";
    public const string Fused = "fused";
    public const string Maxed = "maxed";

    [JsonProperty("skills")]
    public SkillData SkillData { get; set; } = null!;

    /// <summary><see cref="Upgraded"/> or <see cref="Fused"/> as long as that is news, <see cref="Maxed"/> where nothing follows.</summary>
    public string Status { get; set; } = string.Empty;

    /// <summary>Whether there are cards enough to do something, and the server offers it.</summary>
    [JsonIgnore]
    public bool IsActionable =>
        SkillData is { Equip.Cta.Count: > 0 } or { Upgrade.Status: SkillUpgradeState.Upgradeable };

    [JsonIgnore]
    public bool IsMaxed => Status == Maxed || SkillData.Upgrade?.Status == SkillUpgradeState.MaxLevel;
}

/// <param name="Id">Its id in the catalogue of skills.</param>
/// <param name="Asset">By this name it has its card.</param>
/// <param name="Rarity">How rare it is.</param>
/// <param name="Level">How good the athlete is at it, or would be at first.</param>
/// <param name="Shards">Its cards, where no way tells them.</param>
/// <param name="Upgrade">The way to the next level, for a skill that the athlete has.</param>
/// <param name="Equip">The way to the skill, for one that the athlete does not have.</param>
public sealed record SkillData(
    string Id, string Asset, SkillRarity Rarity, int Level, SkillShardData? Shards, SkillUpgradeData? Upgrade, SkillEquipData? Equip)
{
    /// <summary>Cards for what comes next.</summary>
    public SkillShardData Shards { get; } = Upgrade?.Shards ?? Shards ?? Equip?.Shards ?? new SkillShardData(1, 1, Skill: null);
}

public enum SkillUpgradeState
{
    Upgradeable = 0,

    [EnumMember(Value = "max-level")]
    MaxLevel = 1,

    /// <summary>Cards are still missing.</summary>
    [EnumMember(Value = "in-progress")]
    InProgress = 2,

    /// <summary>Enough cards to learn it.</summary>
    Equippable = 3,
}

public sealed record SkillUpgradeData(SkillUpgradeState Status, SkillShardData Shards, int? NextLevel, List<CallToAction>? Cta);

public sealed record SkillEquipData(SkillUpgradeState Status, SkillShardData Shards, UpgradeSkill? Skill, List<CallToAction>? Cta);

public sealed record UpgradeSkill(string Id);

/// <summary>Cards of a skill: how many there are, and how many the next step takes.</summary>
public sealed record SkillShardData([property: JsonProperty("count")] int Current, int Target, UpgradeSkill? Skill)
{
    /// <summary>How much of the way there is done.</summary>
    [JsonIgnore]
    public float Share => Target > 0 ? Math.Min(Current / (float)Target, 1f) : 1f;
}
