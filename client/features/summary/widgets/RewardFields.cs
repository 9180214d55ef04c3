using Client.Features.Rewards;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>
/// What a mission brings, as values whose names begin with the mission's place: "CurrentHasAthleteReward". Views show as much of it as they
/// have room for.
/// </summary>
internal static class RewardFields
{
    private const int AmountOfPossibleSkillsOnAthlete = 4;

    private static readonly string[] Places = ["First", "Second"];

    /// <param name="widget">Gets them.</param>
    /// <param name="mission">"Current" or "Next".</param>
    /// <param name="packs">All that the mission pays.</param>
    public static void AddRewards(this WidgetData widget, string mission, List<PackedReward> packs)
    {
        var skillPacks = packs.FindAll(pack => pack.Type == RewardType.SkillsPacks);
        var athletes = packs.FindAll(pack => pack.Type == RewardType.Athlete);
        var currencies = packs.FindAll(pack => pack.Type == RewardType.Currency);
        Add("Packs", packs);
        AddWagered(currencies.FindLast(pack => pack.IsWagered));
        AddGuaranteed(currencies.FindLast(pack => !pack.IsWagered));
        Add("HasSkillsPacks", skillPacks.Count > 0);
        Add("SkillsPacksAmount", skillPacks.Count);
        foreach (var (pack, place) in skillPacks.Zip(Places))
        {
            Add($"{place}SkillsPackRarity", (int)pack.GetPackRarity());
        }

        AddAthlete(athletes.LastOrDefault()?.Athlete);
        Add("RewardsAmount", (currencies.Count + athletes.Count + Math.Min(skillPacks.Count, 1)) switch
        {
            1 => 1,
            2 => athletes.Count > 0 ? 3 : 2,
            3 => 4,
            _ => 0,
        });

        void Add(string name, object token) => widget.AddField(mission + name, token);

        void AddWagered(PackedReward? heap)
        {
            Add("HasWageredReward", heap is not null);
            if (heap is null)
            {
                return;
            }

            var hasEnergy = heap.PackAsset.Contains("_energy", StringComparison.Ordinal);
            var hasAthleteXP = heap.PackAsset.Contains("_athlete_xp", StringComparison.Ordinal);
            Add("WageredRewardSize", heap.GetPackAssetSize());
            Add("HasWageredEnergy", hasEnergy && !hasAthleteXP);
            Add("HasWageredAthleteXP", hasAthleteXP && !hasEnergy);
            Add("HasWageredEnergyAndAthleteXP", hasEnergy && hasAthleteXP);
        }

        void AddGuaranteed(PackedReward? heap)
        {
            Add("HasGuaranteedReward", heap is not null);
            if (heap is null)
            {
                return;
            }

            var hasEnergy = heap.GetCurrency(CurrencyType.Energy) is not null;
            var hasAthleteXP = heap.GetCurrency(CurrencyType.AthleteXP) is not null;
            var hasGems = heap.GetCurrency(CurrencyType.Gem) is not null;
            Add("GuaranteedRewardSize", heap.GetPackAssetSize());
            Add("HasGuaranteedEnergy", hasEnergy && !hasAthleteXP && !hasGems);
            Add("HasGuaranteedAthleteXP", hasAthleteXP && !hasGems && !hasEnergy);
            Add("HasGuaranteedGems", hasGems && !hasAthleteXP && !hasEnergy);
            Add("HasGuaranteedBlaze", heap.GetCurrency(CurrencyType.Blaze) is not null);
            Add("HasGuaranteedEnergyAndAthleteXP", hasEnergy && hasAthleteXP);
            Add("HasGuaranteedGemsAndEnergy", hasGems && hasEnergy);
            Add("HasGuaranteedGemsAndAthleteXP", hasGems && hasAthleteXP);
        }

        void AddAthlete(AthleteReward? athlete)
        {
            Add("HasAthleteReward", athlete is not null);
            if (athlete is null)
            {
                return;
            }

            Add("AthleteRewardID", athlete.Id);
            Add("AthleteRewardSkillsId", athlete.SpecialSkills);
            var skills = athlete.SpecialSkills.ToArray();
            for (var i = 0; i < AmountOfPossibleSkillsOnAthlete; i++)
            {
                Add($"AthleteSkillActive{i}", i < skills.Length);
                if (i < skills.Length)
                {
                    Add($"AthleteSkillRarity{i}", (int)skills[i].Key - 1);
                    Add($"AthleteSkillBadgeActive{i}", skills[i].Value > 1);
                    Add($"AthleteSkillAmount{i}", skills[i].Value);
                }
            }
        }
    }
}
