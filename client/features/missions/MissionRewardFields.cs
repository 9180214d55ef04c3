using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Ui.Widgets;

namespace Client.Features.Missions;

/// <summary>How many kinds of rewards a mission has; where somebody new is one of two, they need more room.</summary>
public enum RewardsAmountEnum
{
    None = 0,
    One = 1,
    TwoNoAthlete = 2,
    TwoWithAthlete = 3,
    ThreeNoAthlete = 4,
}

/// <summary>What a mission pays, as values of its widget.</summary>
internal static class MissionRewardFields
{
    /// <summary>The last one of each kind counts, except for packs of skills, of which there can be several.</summary>
    public static void AddRewards(this WidgetData widget, IReadOnlyList<PackedReward> packs)
    {
        var heaps = packs.Where(pack => pack.Type == RewardType.Currency).ToList();
        var athletes = packs.Where(pack => pack.Athlete is not null).ToList();
        var skills = packs.Where(pack => pack.Type == RewardType.SkillsPacks).ToList();
        widget.AddWagered(heaps.FindLast(heap => heap.IsWagered));
        widget.AddGuaranteed(heaps.FindLast(heap => !heap.IsWagered));
        widget.AddField("HasSkillsPacks", skills.Count > 0);
        widget.AddField("SkillsPacksAmount", skills.Count);
        foreach (var (pack, id) in skills.Zip(["FirstSkillsPackRarity", "SecondSkillsPackRarity"]))
        {
            widget.AddField(id, (int)pack.GetPackRarity());
        }

        widget.AddField("HasAthleteReward", athletes.Count > 0);
        if (athletes is [.., { Athlete: { } athlete }])
        {
            widget.AddField("AthleteRewardID", athlete.Id);
            widget.AddField("AthleteRewardSkillsId", athlete.SpecialSkills);
        }

        var kinds = heaps.Count + athletes.Count + (skills.Count > 0 ? 1 : 0);
        widget.AddField("RewardsAmount", (int)(kinds switch
        {
            1 => RewardsAmountEnum.One,
            2 when athletes.Count > 0 => RewardsAmountEnum.TwoWithAthlete,
            2 => RewardsAmountEnum.TwoNoAthlete,
            3 => RewardsAmountEnum.ThreeNoAthlete,
            _ => RewardsAmountEnum.None,
        }));

        // For whoever shows them in a line.
        widget.AddField("Packs", packs);
    }

    /// <summary>Of somebody whom the game does not know there is nothing to tell.</summary>
    public static void AddAthlete(this WidgetData widget, AthleteMetaData? athlete)
    {
        if (athlete is not null)
        {
            widget.AddField("AthleteName", athlete.Name);
            widget.AddField("AthleteRoleLabel", athlete.Role.ToFriendlyString());
            widget.AddField("AthleteLevel", athlete.ShownLevel);
            widget.AddField("AthleteMaxLevel", athlete.CatalogData?.LevelData.Max ?? athlete.ShownLevel);
        }
    }

    private static void AddWagered(this WidgetData widget, PackedReward? heap)
    {
        widget.AddField("HasWageredReward", heap is not null);
        if (heap is null)
        {
            return;
        }

        var (e, x) = (heap.PackAsset.Contains("energy", StringComparison.Ordinal), heap.PackAsset.Contains("athlete_xp", StringComparison.Ordinal));
        widget.AddField("WageredRewardSize", heap.GetPackAssetSize());
        widget.AddField("HasWageredEnergy", e && !x);
        widget.AddField("HasWageredAthleteXP", x && !e);
        widget.AddField("HasWageredEnergyAndAthleteXP", e && x);
    }

    private static void AddGuaranteed(this WidgetData widget, PackedReward? heap)
    {
        widget.AddField("HasGuaranteedReward", heap is not null);
        if (heap is null)
        {
            return;
        }

        (string Name, float? Amount)[] currencies =
        [
            ("Energy", heap.GetCurrency(CurrencyType.Energy)?.Amount),
            ("AthleteXP", heap.GetCurrency(CurrencyType.AthleteXP)?.Amount),
            ("Gems", heap.GetCurrency(CurrencyType.Gem)?.Amount),
            ("Blaze", heap.GetCurrency(CurrencyType.Blaze)?.Amount),
        ];
        var (e, x, g, b) = (
            currencies[0].Amount is not null, currencies[1].Amount is not null, currencies[2].Amount is not null, currencies[3].Amount is not null);
        widget.AddField("GuaranteedRewardSize", heap.GetPackAssetSize());
        widget.AddField("HasGuaranteedEnergy", e && !x && !g);
        widget.AddField("HasGuaranteedAthleteXP", x && !e && !g);
        widget.AddField("HasGuaranteedGems", g && !e && !x);
        widget.AddField("HasGuaranteedBlaze", b);
        widget.AddField("HasGuaranteedEnergyAndAthleteXP", e && x);
        widget.AddField("HasGuaranteedGemsAndEnergy", e && g);
        widget.AddField("HasGuaranteedGemsAndAthleteXP", g && x);
        foreach (var (name, amount) in currencies)
        {
            widget.AddField($"HasGuaranteed{name}Label", amount is not null);
            if (amount is not null)
            {
                widget.AddField($"{name}Amount", amount);
            }
        }
    }
}
