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

/// <summary>What a mission pays, as values of its widget. Views show as much of it as they have room for.</summary>
internal static class MissionRewardFields
{
    private const int AmountOfPossibleSkillsOnAthlete = 4;

    /// <summary>The last one of each kind counts, except for packs of skills, of which there can be several.</summary>
    /// <param name="widget">Gets them.</param>
    /// <param name="packs">All that the mission pays.</param>
    /// <param name="mission">Which one it is, where a widget tells of several. The names begin with it: "CurrentHasAthleteReward".</param>
    /// <param name="tellOf">Adds more about somebody who can be won.</param>
    public static void AddRewards(
        this WidgetData widget, List<PackedReward> packs, string mission = "", Action<AthleteReward>? tellOf = null)
    {
        var wagered = packs.FindLast(pack => pack.IsWagered);
        widget.AddRewards(
            packs,
            wagered,
            currency => wagered!.PackAsset.Contains($"_{currency}", StringComparison.Ordinal),
            packs.FindLast(pack => pack.Type == RewardType.Currency && !pack.IsWagered),
            mission,
            tellOf);
    }

    /// <summary>The same for whoever tells heaps apart in another way.</summary>
    /// <param name="widget">Gets them.</param>
    /// <param name="packs">All of it.</param>
    /// <param name="wagered">The heap that grows with a bet.</param>
    /// <param name="isWagered">Whether that currency is in it.</param>
    /// <param name="guaranteed">The heap that is always the same.</param>
    /// <param name="mission">What the names begin with.</param>
    /// <param name="tellOf">Adds more about somebody who can be won.</param>
    public static void AddRewards(
        this WidgetData widget,
        List<PackedReward> packs,
        PackedReward? wagered,
        Func<string, bool> isWagered,
        PackedReward? guaranteed,
        string mission = "",
        Action<AthleteReward>? tellOf = null)
    {
        var heaps = packs.Count(pack => pack.Type == RewardType.Currency);
        var athletes = packs.FindAll(pack => pack.Type == RewardType.Athlete);
        var skills = packs.FindAll(pack => pack.Type == RewardType.SkillsPacks);

        AddWagered(wagered, isWagered, Add);
        AddGuaranteed(guaranteed, Add);
        Add("HasSkillsPacks", skills.Count > 0);
        Add("SkillsPacksAmount", skills.Count);
        foreach (var (pack, id) in skills.Zip(["FirstSkillsPackRarity", "SecondSkillsPackRarity"]))
        {
            Add(id, (int)pack.GetPackRarity());
        }

        if (AddNewcomer(athletes.LastOrDefault()?.Athlete, Add) is { } newcomer)
        {
            tellOf?.Invoke(newcomer);
        }

        Add("RewardsAmount", (int)((heaps + athletes.Count + Math.Min(skills.Count, 1)) switch
        {
            1 => RewardsAmountEnum.One,
            2 when athletes.Count > 0 => RewardsAmountEnum.TwoWithAthlete,
            2 => RewardsAmountEnum.TwoNoAthlete,
            3 => RewardsAmountEnum.ThreeNoAthlete,
            _ => RewardsAmountEnum.None,
        }));

        // For whoever shows them in a line.
        Add("Packs", packs);

        void Add(string name, object token) => widget.AddField(mission + name, token);
    }

    private static void AddWagered(PackedReward? heap, Func<string, bool> isWagered, Action<string, object> add)
    {
        add("HasWageredReward", heap is not null);
        if (heap is null)
        {
            return;
        }

        var (e, x) = (isWagered("energy"), isWagered("athlete_xp"));
        add("WageredRewardSize", heap.GetPackAssetSize());
        add("HasWageredEnergy", e && !x);
        add("HasWageredAthleteXP", x && !e);
        add("HasWageredEnergyAndAthleteXP", e && x);
    }

    private static void AddGuaranteed(PackedReward? heap, Action<string, object> add)
    {
        add("HasGuaranteedReward", heap is not null);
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
        add("GuaranteedRewardSize", heap.GetPackAssetSize());
        add("HasGuaranteedEnergy", e && !x && !g);
        add("HasGuaranteedAthleteXP", x && !e && !g);
        add("HasGuaranteedGems", g && !e && !x);
        add("HasGuaranteedBlaze", b);
        add("HasGuaranteedEnergyAndAthleteXP", e && x);
        add("HasGuaranteedGemsAndEnergy", e && g);
        add("HasGuaranteedGemsAndAthleteXP", g && x);
        foreach (var (name, amount) in currencies)
        {
            add($"HasGuaranteed{name}Label", amount is not null);
            if (amount is not null)
            {
                add($"{name}Amount", amount);
            }
        }
    }

    private static AthleteReward? AddNewcomer(AthleteReward? newcomer, Action<string, object> add)
    {
        add("HasAthleteReward", newcomer is not null);
        if (newcomer is null)
        {
            return null;
        }

        add("AthleteRewardID", newcomer.Id);
        add("AthleteRewardSkillsId", newcomer.SpecialSkills);
        var skills = newcomer.SpecialSkills.ToList();
        for (var i = 0; i < AmountOfPossibleSkillsOnAthlete; i++)
        {
            add($"AthleteSkillActive{i}", i < skills.Count);
            if (i < skills.Count)
            {
                add($"AthleteSkillRarity{i}", (int)skills[i].Key - 1);
                add($"AthleteSkillBadgeActive{i}", skills[i].Value > 1);
                add($"AthleteSkillAmount{i}", skills[i].Value);
            }
        }

        return newcomer;
    }
}
