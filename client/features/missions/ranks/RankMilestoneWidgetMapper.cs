using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Missions.Ranks;

/// <summary>Tells of a rank how the player stands to it, and what reaching it brings.</summary>
public sealed class RankMilestoneWidgetMapper : IFlexWidgetMapper
{
    /// <summary>What the names of the values of each card begin with.</summary>
    public static readonly IReadOnlyList<string> SkillCards = ["First", "Second", "Third", "Forth"];

    private static readonly string[] Arenas = ["actionAlley", "strikerPark", "subStation", "dizuField"];

    public bool CanMap(string? widgetType) => widgetType == "rank_milestone";

    public WidgetData Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var packs = payload.Packs ?? [];
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        AddRank(widget, payload.Status, payload.Milestone);
        AddAthlete(widget, packs.Find(pack => pack.Type == RewardType.Athlete)?.Athlete);
        AddThings(widget, packs);
        if (packs.Find(pack => pack.Type == RewardType.Currency) is { } heap)
        {
            AddCurrencies(widget, heap);
        }

        return widget;
    }

    private static void AddRank(WidgetData widget, string status, Milestone rank)
    {
        var (isInProgress, isCompleted, isLocked) = (status == "in-progress", status == "completed", status == "locked");
        var (isSecured, isSaved) = (rank.IsSecuredRank && !isLocked, rank.Points >= rank.PointsToSaveRank);
        var hasTimer = isInProgress && rank.EndsAt is not null;
        widget.AddField("RankStatus", status switch
        {
            "in-progress" => RankMilestoneState.InProgress,
            "completed" => RankMilestoneState.Completed,
            _ => RankMilestoneState.Locked,
        });
        widget.AddField("RankNumber", rank.Rank);
        widget.AddField("IsRankCompleted", isCompleted);
        widget.AddField("IsRankLocked", isLocked);
        widget.AddField("IsRankSecured", isSecured);
        widget.AddField("HasCheckmark", !isSecured && isInProgress);
        widget.AddField("HasTimerBaloon", hasTimer);
        widget.AddField("MessageOnTimer", isSecured || isSaved ? "TO RANK UP" : "TO SAVE RANK");
        widget.AddField("IsRankSaved", isSaved);
        if (hasTimer)
        {
            widget.AddField("TimeLeftToSecure", rank.EndsAt);
        }

        widget.AddField("IsLeagueUp", rank.IsLeagueUp);
        if (!isLocked)
        {
            widget.AddField("CurrentPoints", isCompleted ? 1 : rank.Points);
            widget.AddField("PointsToSave", isCompleted ? 1 : rank.PointsToSaveRank);
            widget.AddField("PointsToRankUp", isCompleted ? 1 : rank.PointsToRankUp);
        }
    }

    private static void AddAthlete(WidgetData widget, AthleteReward? athlete)
    {
        widget.AddField("IsAthleteReward", athlete is not null);
        if (athlete is null)
        {
            return;
        }

        widget.AddField("AthleteId", athlete.Id);
        var skills = athlete.SpecialSkills.ToList();
        for (var i = 0; i < SkillCards.Count; i++)
        {
            var card = $"{SkillCards[i]}Card";
            widget.AddField($"{card}Active", i < skills.Count);
            if (i < skills.Count)
            {
                widget.AddField($"{card}CounterActive", skills[i].Value != 1);
                widget.AddField($"{card}Amount", skills[i].Value);
                widget.AddField($"{card}Rarity", (int)skills[i].Key - 1);
            }
        }
    }

    private static void AddThings(WidgetData widget, List<PackedReward> packs)
    {
        var arena = packs.Find(pack => pack.Type == RewardType.Arena);
        widget.AddField("IsArenaUnlockReward", arena is not null);
        if (arena is not null)
        {
            widget.AddField("SpecificArenaName", Math.Max(Array.IndexOf(Arenas, arena.ArenaId), 0));
        }

        var skills = packs.Find(pack => pack.Type == RewardType.SkillsPacks);
        widget.AddField("IsSkillzReward", skills is not null);
        if (skills is not null)
        {
            widget.AddField("SkillzPackName", (int)skills.GetPackRarity());
        }

        var feature = packs.Find(pack => pack.Type == RewardType.Feature);
        widget.AddField("IsFeatureUnlockReward", feature is not null);
        if (feature is not null)
        {
            widget.AddField("SpecificFeatureName", feature.Feature switch { "tournaments" => 2, "quest" => 1, _ => 0 });
        }

        widget.AddField("IsSingleReward", packs.Count(pack => pack.Type is not (RewardType.Currency or RewardType.League)) < 2);
        widget.AddField("HasCurrency", packs.Exists(pack => pack.Type == RewardType.Currency));
    }

    private static void AddCurrencies(WidgetData widget, PackedReward heap)
    {
        widget.AddField("RewardSize", heap.GetPackAssetSize());
        widget.AddMixture(heap, "Has");
        (string Id, CurrencyType Type)[] amounts =
        [
            ("EnergyAmount", CurrencyType.Energy),
            ("AthleteXPAmount", CurrencyType.AthleteXP),
            ("GemsAmount", CurrencyType.Gem),
            ("BlazeAmount", CurrencyType.Blaze),
        ];
        foreach (var (id, type) in amounts)
        {
            if (heap.GetCurrency(type) is { Amount: var amount })
            {
                widget.AddField(id, amount);
            }
        }
    }

    public sealed record MappedPayload(string Type, string Status, Milestone Milestone, List<PackedReward>? Packs);
}

/// <param name="League">The one that the rank belongs to.</param>
/// <param name="Rank">As players count.</param>
/// <param name="Points">So far.</param>
/// <param name="PointsToSaveRank">From so many on, the rank stays through the season's end.</param>
/// <param name="PointsToRankUp">So many lead to the next one.</param>
/// <param name="IsSecuredRank">Whether it can no longer be lost.</param>
/// <param name="IsLeagueUp">Whether the next rank is one of another league.</param>
/// <param name="StartedAt">Since when all of that can be done; only of the player's own rank.</param>
/// <param name="EndsAt">Until when.</param>
public sealed record Milestone(
    int League,
    int Rank,
    int Points,
    int PointsToSaveRank,
    int PointsToRankUp,
    bool IsSecuredRank,
    bool IsLeagueUp,
    DateTime? StartedAt,
    DateTime? EndsAt);
