using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>Tells where the player stood on the ladder of ranks before a match and after it, and what either rank leads to.</summary>
public sealed class MatchSummaryLeagueProgressionWidgetMapper(IAthletesProviderModule athletes) : IAsyncFlexWidgetMapper
{
    public const string IsRankingUpId = "is_rank_up";
    public const string IsLeagueUpId = "is_league_up";
    public const string PreviousRanksPacksId = "previous_rank_packs";

    private const int MostCards = 4;

    public bool CanMap(string? widgetType) => widgetType == "rank_progression";

    public Task<WidgetData?> MapAsync(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<LeagueProgressionPayload>()!;
        var (prev, current) = (payload.Prev, payload.Current);
        var widget = new WidgetData { Asset = serverData.Asset ?? string.Empty, Id = serverData.Id ?? string.Empty };
        AddRanks(widget, payload);
        AddSecureRank(widget, payload);
        widget.AddField("gained_points", payload.GainedPoints);
        widget.AddField(PreviousRanksPacksId, prev.Packs ?? []);
        AddRewards(widget, "previous", "Previous", prev.Packs ?? []);
        AddRewards(widget, "current", "Current", current.Packs ?? []);
        widget.AddField("previous_end_time", prev.EndsAt);
        widget.AddField("current_end_time", current.EndsAt);
        return Task.FromResult<WidgetData?>(widget);
    }

    private static void AddSecureRank(WidgetData widget, LeagueProgressionPayload payload)
    {
        if (payload.IsRankUp)
        {
            widget.AddField("prev_has_secure_rank_mark", !payload.Prev.IsSecuredRank);
        }

        widget.AddField("current_has_secure_rank_mark", !payload.Current.IsSecuredRank);
        widget.AddField("current_save_points_fraction", payload.Current.SavePointsFraction);
        if (payload.IsRankUp)
        {
            widget.AddField("prev_save_points_fraction", payload.Prev.SavePointsFraction);
        }
    }

    private void AddRanks(WidgetData widget, LeagueProgressionPayload payload)
    {
        var (prev, current) = (payload.Prev, payload.Current);
        var (oldRank, newRank) = (prev.Rank + 1, current.Rank + 1);
        widget.AddField("rank_has_one_digit", oldRank < 10);
        widget.AddField("from_one_digit_to_one_digit", oldRank < 10 && newRank < 10);
        widget.AddField("from_one_digit_to_two_digits", oldRank < 10 && newRank >= 10);
        widget.AddField("from_two_digits_to_two_digits", oldRank >= 10 && newRank >= 10);
        widget.AddField(IsRankingUpId, payload.IsRankUp);
        widget.AddField(IsLeagueUpId, payload.IsLeagueUp);
        widget.AddField("rank_value_first_digit", oldRank / 10);
        widget.AddField("new_rank_value_first_digit", newRank / 10);
        widget.AddField("rank_value_second_digit", oldRank % 10);
        widget.AddField("new_rank_value_second_digit", newRank % 10);
        widget.AddField("previous_points", prev.Points);
        widget.AddField("current_points", current.Points);
        widget.AddField("previous_rank_up_points", prev.RankUpPoints);
        widget.AddField("current_rank_up_points", current.RankUpPoints);
    }

    /// <param name="widget">Gets them.</param>
    /// <param name="rank">"previous" or "current".</param>
    /// <param name="currencyRank">The same for what tells currencies.</param>
    /// <param name="packs">Of each kind the last one counts.</param>
    private void AddRewards(WidgetData widget, string rank, string currencyRank, List<PackedReward> packs)
    {
        widget.AddField($"{rank}_amount_of_packs", packs.Count(pack => pack.Type != RewardType.Feature));
        var athlete = packs.FindLast(pack => pack.Type == RewardType.Athlete)?.Athlete;
        widget.AddField($"{rank}_has_athlete_pack", athlete is not null);
        if (athlete is not null)
        {
            AddAthlete(widget, rank, athlete);
        }

        var arena = packs.FindLast(pack => pack.Type == RewardType.Arena);
        widget.AddField($"{rank}_has_arena_pack", arena is not null);
        if (arena is not null)
        {
            widget.AddField($"{rank}_arena", arena.ArenaId);
        }

        var skills = packs.FindLast(pack => pack.Type == RewardType.SkillsPacks);
        widget.AddField($"{rank}_has_skillz_pack", skills is not null);
        if (skills is not null)
        {
            widget.AddField($"{rank}_skillz_rarity", (int)skills.GetPackRarity());
        }

        var currencies = packs.FindLast(pack => pack.Type == RewardType.Currency);
        widget.AddField($"{rank}_has_currency_pack", currencies is not null);
        if (currencies is not null)
        {
            widget.AddField($"{currencyRank}GuaranteedRewardSize", currencies.GetPackAssetSize());
            widget.AddMixture(currencies, $"{currencyRank}HasGuaranteed");
        }
    }

    private void AddAthlete(WidgetData widget, string rank, AthleteReward athlete)
    {
        widget.AddField($"{rank}_athlete_id", athlete.Id);

        // Of somebody whom the player does not know yet there is no more to tell than who it is.
        if (athletes.GetAthleteData(athlete.Id) is { } known)
        {
            widget.AddField($"{rank}_athlete_level", known.Level);
            widget.AddField($"{rank}_athlete_position", known.Role);
        }

        widget.AddField($"{rank}_cards_amount", athlete.SpecialSkills.Count);
        foreach (var (index, rarity) in athlete.SpecialSkills.Keys.Take(MostCards).Index())
        {
            widget.AddField($"{rank}_card_{index + 1}", (int)rarity - 1);
        }
    }
}
