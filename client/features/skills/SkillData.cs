using Client.Features.Ballers;
using Client.Features.Ballers.Upgrades;
using Client.Server;

namespace Client.Features.Skills;

/// <summary>One skill of one athlete, as the popup about skills shows it.</summary>
public sealed record SkillData
{
    public required string SkillId { get; init; }

    public required string TemplateId { get; init; }

    /// <summary>Empty for an athlete whom the player does not have.</summary>
    public required string AthleteId { get; init; }

    /// <summary>There is nothing to do about it.</summary>
    public bool Locked { get; init; }

    public SkillRarity Rarity { get; init; }

    public SkillStatus Status { get; init; }

    public int CurrentSkillLevel { get; init; } = 1;

    public SkillUpgradeStatus UpgradeStatus { get; init; }

    public SkillEquipStatus EquipStatus { get; init; }

    /// <summary>Cards for the next step.</summary>
    public int CurrentShards { get; init; }

    public int TargetShards { get; init; }

    /// <summary>None on the highest level.</summary>
    public int? NextLevel { get; init; }

    public IReadOnlyList<CallToAction> Cta { get; init; } = [];

    /// <summary>What the server offers to do.</summary>
    public string Signature => Cta is [{ Signiature: var signature }, ..] ? signature : string.Empty;

    /// <summary>How much of the way to the next step there is done. On the highest level there is none left.</summary>
    public float Share => UpgradeStatus == SkillUpgradeStatus.MaxLevel || TargetShards <= 0
        ? 1f
        : Math.Min(CurrentShards / (float)TargetShards, 1f);

    public static SkillData CreateFromBallerScreenData(string skillId, BallerScreenData screen, ISkillsDataProvider skills)
    {
        var (athlete, rarity) = (screen.Athlete, skills.GetSkillData(skillId)?.Rarity ?? default);
        var templateId = athlete.TemplateId is { Length: > 0 } id ? id : athlete.AthleteMetaData?.TemplateId ?? string.Empty;
        if (screen.Skills?.Find(skill => skill.Skills.Id == skillId) is not { Skills: var details } known)
        {
            return new SkillData
            {
                SkillId = skillId,
                TemplateId = templateId,
                AthleteId = athlete.Id,
                Rarity = rarity,
                Locked = true,
                Status = SkillStatus.Missing,
            };
        }

        return new SkillData
        {
            SkillId = skillId,
            TemplateId = templateId,
            AthleteId = athlete.Id,
            Locked = details.Upgrade is null,
            Rarity = rarity,
            Status = known.Status,
            CurrentSkillLevel = details.Level,
            UpgradeStatus = known.UpgradeStatus,
            EquipStatus = details.Equip?.Status ?? SkillEquipStatus.InProgress,
            CurrentShards = known.Shards.Count,
            TargetShards = known.Shards.Target,
            NextLevel = details.Upgrade is null or { Status: SkillUpgradeStatus.MaxLevel }
                ? null
                : details.Upgrade.NextLevel ?? details.Level + 1,
            Cta = details.Upgrade?.Cta ?? [],
        };
    }

    public static SkillData CreateFromSkillSlotData(
        string skillId, string athleteId, string templateId, SkillSlotData slot, ISkillsDataProvider skills)
    {
        var skill = slot.SkillData;
        var highest = skills.GetSkillData(skillId)?.Levels.Keys.DefaultIfEmpty().Max();
        var isLearned = skill.Upgrade is not null || slot.IsMaxed;
        return new SkillData
        {
            SkillId = skillId,
            TemplateId = templateId,
            AthleteId = athleteId,
            Locked = !isLearned,
            Rarity = skill.Rarity,
            Status = isLearned ? SkillStatus.Equipped : SkillStatus.Missing,
            CurrentSkillLevel = skill.Level,
            UpgradeStatus = skill.Upgrade?.Status switch
            {
                SkillUpgradeState.Upgradeable => SkillUpgradeStatus.Upgradeable,
                SkillUpgradeState.InProgress => SkillUpgradeStatus.InProgress,
                _ => isLearned ? SkillUpgradeStatus.MaxLevel : SkillUpgradeStatus.InProgress,
            },
            CurrentShards = skill.Shards.Current,
            TargetShards = skill.Shards.Target,
            NextLevel = isLearned && skill.Level < highest ? skill.Level + 1 : null,
            Cta = skill.Upgrade?.Cta ?? [],
        };
    }
}
