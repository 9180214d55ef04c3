using System.Runtime.Serialization;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Skills;

/// <summary>A skill of an athlete.</summary>
/// <param name="Id">Its id in the catalogue of skills.</param>
/// <param name="Asset">By this name it has its card.</param>
/// <param name="Rarity">How rare it is.</param>
/// <param name="Level">How good the athlete is at it.</param>
/// <param name="Upgrade">The way to the next level, for a skill that the athlete has.</param>
/// <param name="Equip">The way to the skill, for one that the athlete does not have.</param>
public sealed record SkillsDetails(
    string Id, string Asset, SkillRarity Rarity, int Level, SkillUpgradeData? Upgrade, SkillUpgradeData? Equip)
{
    [JsonIgnore]
    public bool IsEquipped => Upgrade is not null;

    /// <summary>What comes next, whichever of the two it is.</summary>
    [JsonIgnore]
    public SkillUpgradeData Step => Upgrade ?? Equip
        ?? new SkillUpgradeData(SkillUpgradeState.InProgress, new SkillShardData(1, 1), NextLevel: null, Cta: null);
}

public enum SkillUpgradeState
{
    /// <summary>Cards are still missing.</summary>
    [EnumMember(Value = "in-progress")]
    InProgress = 0,

    [EnumMember(Value = "upgradeable")]
    Upgradeable = 1,

    [EnumMember(Value = "max-level")]
    MaxLevel = 2,

    /// <summary>Enough cards to learn it.</summary>
    [EnumMember(Value = "equippable")]
    Equippable = 3,
}

public sealed record SkillUpgradeData(SkillUpgradeState Status, SkillShardData Shards, int? NextLevel, List<CallToAction>? Cta)
{
    /// <summary>Whether there are enough cards.</summary>
    [JsonIgnore]
    public bool IsReady => Status is SkillUpgradeState.Upgradeable or SkillUpgradeState.Equippable;

    /// <summary>How much of the way there is done. On the highest level there is none left.</summary>
    [JsonIgnore]
    public float Share => Status == SkillUpgradeState.MaxLevel || Shards.Target <= 0
        ? 1f
        : Math.Min(Shards.Count / (float)Shards.Target, 1f);
}

/// <summary>Cards of a skill: how many there are, and how many the next step takes.</summary>
public sealed record SkillShardData(int Count, int Target)
{
    /// <summary>In words, for somebody who has too few.</summary>
    [JsonIgnore]
    public string Missing => Target - Count == 1 ? "1 more card" : $"{Target - Count} more cards";
}
