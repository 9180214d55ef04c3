using Client.Features.Lobby.Inventory;
using Client.Features.Rewards;
using Client.Ui.Widgets;

namespace Client.Features.Missions;

/// <summary>How many kinds of rewards a mission has; a new athlete as one of two needs more room.</summary>
public enum RewardsAmountEnum
{
    None = 0,
    One = 1,
    TwoNoAthlete = 2,
    TwoWithAthlete = 3,
    ThreeNoAthlete = 4,
}

/// <summary>For what a card has room.</summary>
[Flags]
internal enum RewardDetails
{
    None = 0,

    /// <summary>The skills of an athlete who can be won, one by one.</summary>
    Skills = 1,

    /// <summary>How much there is of what a mission always pays.</summary>
    Amounts = 2,
}

/// <summary>What a mission pays, as values of its widget.</summary>
internal static class MissionRewardFields
{
    private const int AmountOfPossibleSkillsOnAthlete = 4;

    /// <summary>The last one of each kind counts, except for packs of skills, of which there can be several.</summary>
    /// <param name="widget">Gets them.</param>
    /// <param name="packs">All that the mission pays.</param>
    /// <param name="mission">Which one it is, where a widget tells of several. The names begin with it: "CurrentHasAthleteReward".</param>
    /// <param name="details">What is told besides.</param>
    /// <param name="tellOf">Adds more about an athlete who can be won.</param>
    public static void AddRewards(
        this WidgetData widget,
        List<PackedReward> packs,
        string mission = "",
        RewardDetails details = RewardDetails.Skills,
        Action<AthleteReward>? tellOf = null)
    {
        var wagered = packs.FindLast(pack => pack.IsWagered);
        widget.AddRewards(
            packs,
            wagered,
            currency => wagered!.PackAsset.Contains($"_{currency}", StringComparison.Ordinal),
            packs.FindLast(pack => pack.Type == RewardType.Currency && !pack.IsWagered),
            mission,
            details,
            tellOf);
    }

    /// <summary>The same for a caller that has told the two heaps apart itself.</summary>
    /// <param name="widget">Gets them.</param>
    /// <param name="packs">All of it.</param>
    /// <param name="wagered">The heap that grows with a bet.</param>
    /// <param name="isWagered">Whether that currency is in it.</param>
    /// <param name="guaranteed">The heap that is always the same.</param>
    /// <param name="mission">What the names begin with.</param>
    /// <param name="details">What is told besides.</param>
    /// <param name="tellOf">Adds more about an athlete who can be won.</param>
    public static void AddRewards(
        this WidgetData widget,
        List<PackedReward> packs,
        PackedReward? wagered,
        Func<string, bool> isWagered,
        PackedReward? guaranteed,
        string mission = "",
        RewardDetails details = RewardDetails.Skills,
        Action<AthleteReward>? tellOf = null)
    {
        var heaps = packs.Count(pack => pack.Type == RewardType.Currency);
        var athletes = packs.FindAll(pack => pack.Type == RewardType.Athlete);
        var skills = packs.FindAll(pack => pack.Type == RewardType.SkillsPacks);

        AddWagered(wagered, isWagered, Add);
        AddGuaranteed(guaranteed, details.HasFlag(RewardDetails.Amounts), Add);
        Add("HasSkillsPacks", skills.Count > 0);
        Add("SkillsPacksAmount", skills.Count);
        foreach (var (pack, id) in skills.Zip(["FirstSkillsPackRarity", "SecondSkillsPackRarity"]))
        {
            Add(id, (int)pack.GetPackRarity());
        }

        Add("HasAthleteReward", athletes.Count > 0);
        if (athletes is [.., { Athlete: { } newcomer }])
        {
            AddNewcomer(newcomer, details.HasFlag(RewardDetails.Skills), Add);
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

    private static void AddGuaranteed(PackedReward? heap, bool tellsAmounts, Action<string, object> add)
    {
        add("HasGuaranteedReward", heap is not null);
        if (heap is null)
        {
            return;
        }

        var (energy, athleteXP, gems, blaze) = (
            heap.GetCurrency(CurrencyType.Energy),
            heap.GetCurrency(CurrencyType.AthleteXP),
            heap.GetCurrency(CurrencyType.Gem),
            heap.GetCurrency(CurrencyType.Blaze));
        var (e, x, g) = (energy is not null, athleteXP is not null, gems is not null);
        add("GuaranteedRewardSize", heap.GetPackAssetSize());
        add("HasGuaranteedEnergy", e && !x && !g);
        add("HasGuaranteedAthleteXP", x && !e && !g);
        add("HasGuaranteedGems", g && !e && !x);
        add("HasGuaranteedBlaze", blaze is not null);
        add("HasGuaranteedEnergyAndAthleteXP", e && x);
        add("HasGuaranteedGemsAndEnergy", e && g);
        add("HasGuaranteedGemsAndAthleteXP", g && x);
        if (tellsAmounts)
        {
            AddAmount("Energy", energy);
            AddAmount("AthleteXP", athleteXP);
            AddAmount("Gems", gems);
            AddAmount("Blaze", blaze);
        }

        void AddAmount(string name, InventoryItemData? currency)
        {
            add($"HasGuaranteed{name}Label", currency is not null);
            if (currency is not null)
            {
                add($"{name}Amount", currency.Amount);
            }
        }
    }

    private static void AddNewcomer(AthleteReward newcomer, bool tellsSkills, Action<string, object> add)
    {
        add("AthleteRewardID", newcomer.Id);
        add("AthleteRewardSkillsId", newcomer.SpecialSkills);
        if (!tellsSkills)
        {
            return;
        }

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
    }
}
