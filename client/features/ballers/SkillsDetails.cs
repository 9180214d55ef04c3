using System.Runtime.Serialization;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Ballers;

public enum SkillStatus
{
    [EnumMember(Value = "equipped")]
    Equipped = 0,

    /// <summary>Not learned yet.</summary>
    [EnumMember(Value = "missing")]
    Missing = 1,
}

/// <summary>A skill that an athlete has or could learn.</summary>
public sealed record Skill(SkillStatus Status, [property: JsonRequired] SkillsDetails Skills)
{
    /// <summary>What comes next: the next level, or to learn it at all.</summary>
    [JsonIgnore]
    public SkillStep? Step => Status == SkillStatus.Equipped ? Skills.Upgrade : Skills.Equip;

    /// <summary>Cards for that.</summary>
    [JsonIgnore]
    public Shards Shards => Step?.Shards ?? new Shards(1, 1, Skill: null);

    /// <summary>A skill that the athlete has and that leads nowhere is as good as it gets.</summary>
    [JsonIgnore]
    public SkillUpgradeStatus UpgradeStatus => Skills.Upgrade?.Status
        ?? (Status == SkillStatus.Equipped ? SkillUpgradeStatus.MaxLevel : SkillUpgradeStatus.InProgress);
}

/// <param name="Id">Its id in the catalogue of skills.</param>
/// <param name="Asset">By this name it has its card.</param>
/// <param name="Rarity">How rare it is.</param>
/// <param name="Level">How good the athlete is at it, or would be at first.</param>
/// <param name="Upgrade">The way to the next level, for a skill that the athlete has.</param>
/// <param name="Equip">The way to the skill, for one that the athlete does not have.</param>
public sealed record SkillsDetails([property: JsonRequired] string Id, string Asset, SkillRarity Rarity, int Level, Upgrade? Upgrade, Equip? Equip);

/// <summary>What an athlete can do about a skill.</summary>
/// <param name="Shards">The cards that it takes.</param>
/// <param name="Cta">What the server offers to do now; none as long as cards are missing.</param>
/// <param name="CtaExpiredAt">How long the offer holds.</param>
public abstract record SkillStep(Shards? Shards, List<CallToAction>? Cta, float? CtaExpiredAt)
{
    public List<CallToAction> Cta { get; } = Cta ?? [];

    /// <summary>Whose skill it is. <c>GBSkillsScreen</c> sets it, for when the player takes the step.</summary>
    [JsonIgnore]
    public string AthleteId { get; set; } = string.Empty;

    [JsonIgnore]
    public string AthleteTemplateId { get; set; } = string.Empty;
}

public enum SkillUpgradeStatus
{
    /// <summary>Cards are still missing.</summary>
    [EnumMember(Value = "in-progress")]
    InProgress = 0,

    [EnumMember(Value = "upgradeable")]
    Upgradeable = 1,

    [EnumMember(Value = "max-level")]
    MaxLevel = 2,
}

/// <summary>The next level of a skill.</summary>
public sealed record Upgrade(
    SkillUpgradeStatus Status, Shards? Shards, int? NextLevel, Cost? Cost, List<CallToAction>? Cta, float? CtaExpiredAt)
    : SkillStep(Shards, Cta, CtaExpiredAt);

public enum SkillEquipStatus
{
    /// <summary>Cards are still missing.</summary>
    [EnumMember(Value = "in-progress")]
    InProgress = 0,

    [EnumMember(Value = "equippable")]
    Equippable = 1,
}

/// <summary>A new skill, made from its cards.</summary>
public sealed record Equip(SkillEquipStatus Status, Shards? Shards, SkillId? Skill, List<CallToAction>? Cta, float? CtaExpiredAt)
    : SkillStep(Shards, Cta, CtaExpiredAt);

/// <summary>Cards of a skill: how many there are, and how many the next step takes.</summary>
public sealed record Shards(int Count, int Target, SkillId? Skill)
{
    [JsonIgnore]
    public float Share => Target > 0 ? Math.Min(Count / (float)Target, 1f) : 1f;
}
