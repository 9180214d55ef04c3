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
    public const string GainedPointsId = "gained_points";
    public const string PreviousEndTimeId = "previous_end_time";
    public const string CurrentEndTimeId = "current_end_time";
    public const string PrevHasSecureRankMarkId = "prev_has_secure_rank_mark";
    public const string CurrentHasSecureRankMarkId = "current_has_secure_rank_mark";
    public const string CurrentSavePointsFractionId = "current_save_points_fraction";
    public const string PrevSavePointsFractionId = "prev_save_points_fraction";
    public const string RankHasOneDigitId = "rank_has_one_digit";
    public const string FromOneDigitToOneDigitId = "from_one_digit_to_one_digit";
    public const string FromOneDigitToTwoDigitsId = "from_one_digit_to_two_digits";
    public const string FromTwoDigitsToTwoDigitsId = "from_two_digits_to_two_digits";
    public const string RankValueFirstDigitId = "rank_value_first_digit";
    public const string NewRankValueFirstDigitId = "new_rank_value_first_digit";
    public const string RankValueSecondDigitId = "rank_value_second_digit";
    public const string NewRankValueSecondDigitId = "new_rank_value_second_digit";
    public const string PreviousPointsId = "previous_points";
    public const string CurrentPointsId = "current_points";
    public const string PreviousRankUpPointsId = "previous_rank_up_points";
    public const string CurrentRankUpPointsId = "current_rank_up_points";
    public const string PreviousAmountOfPacksId = "previous_amount_of_packs";
    public const string PreviousHasAthletePackId = "previous_has_athlete_pack";
    public const string PreviousAthleteId = "previous_athlete_id";
    public const string PreviousAthleteLevelId = "previous_athlete_level";
    public const string PreviousAthletePositionId = "previous_athlete_position";
    public const string PreviousCardsAmountId = "previous_cards_amount";
    public const string PreviousHasArenaPackId = "previous_has_arena_pack";
    public const string PreviousArenaId = "previous_arena";
    public const string PreviousHasSkillzPackId = "previous_has_skillz_pack";
    public const string PreviousSkillzRarityId = "previous_skillz_rarity";
    public const string PreviousHasCurrencyPackId = "previous_has_currency_pack";
    public const string PreviousCard1SpriteIndexId = "previous_card_1";
    public const string PreviousCard2SpriteIndexId = "previous_card_2";
    public const string PreviousCard3SpriteIndexId = "previous_card_3";
    public const string PreviousCard4SpriteIndexId = "previous_card_4";
    public const string CurrentAmountOfPacksId = "current_amount_of_packs";
    public const string CurrentHasAthletePackId = "current_has_athlete_pack";
    public const string CurrentAthleteId = "current_athlete_id";
    public const string CurrentAthleteLevelId = "current_athlete_level";
    public const string CurrentAthletePositionId = "current_athlete_position";
    public const string CurrentCardsAmountId = "current_cards_amount";
    public const string CurrentHasArenaPackId = "current_has_arena_pack";
    public const string CurrentArenaId = "current_arena";
    public const string CurrentHasSkillzPackId = "current_has_skillz_pack";
    public const string CurrentSkillzRarityId = "current_skillz_rarity";
    public const string CurrentHasCurrencyPackId = "current_has_currency_pack";
    public const string CurrentCard1SpriteIndexId = "current_card_1";
    public const string CurrentCard2SpriteIndexId = "current_card_2";
    public const string CurrentCard3SpriteIndexId = "current_card_3";
    public const string CurrentCard4SpriteIndexId = "current_card_4";

    private static readonly RewardIds Previous = new(
        PreviousAmountOfPacksId,
        PreviousHasAthletePackId,
        PreviousAthleteId,
        PreviousAthleteLevelId,
        PreviousAthletePositionId,
        PreviousCardsAmountId,
        PreviousHasArenaPackId,
        PreviousArenaId,
        PreviousHasSkillzPackId,
        PreviousSkillzRarityId,
        PreviousHasCurrencyPackId,
        [PreviousCard1SpriteIndexId, PreviousCard2SpriteIndexId, PreviousCard3SpriteIndexId, PreviousCard4SpriteIndexId],
        "Previous");

    private static readonly RewardIds Current = new(
        CurrentAmountOfPacksId,
        CurrentHasAthletePackId,
        CurrentAthleteId,
        CurrentAthleteLevelId,
        CurrentAthletePositionId,
        CurrentCardsAmountId,
        CurrentHasArenaPackId,
        CurrentArenaId,
        CurrentHasSkillzPackId,
        CurrentSkillzRarityId,
        CurrentHasCurrencyPackId,
        [CurrentCard1SpriteIndexId, CurrentCard2SpriteIndexId, CurrentCard3SpriteIndexId, CurrentCard4SpriteIndexId],
        "Current");

    public bool CanMap(string? widgetType) => widgetType == "rank_progression";

    public Task<WidgetData?> MapAsync(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<LeagueProgressionPayload>()!;
        var (prev, current) = (payload.Prev, payload.Current);
        var widget = new WidgetData { Asset = serverData.Asset ?? string.Empty, Id = serverData.Id ?? string.Empty };
        AddRanks(widget, payload);
        AddSecureRank(widget, payload);
        widget.AddField(GainedPointsId, payload.GainedPoints);
        widget.AddField(PreviousRanksPacksId, prev.Packs ?? []);
        AddRewards(widget, Previous, prev.Packs ?? []);
        AddRewards(widget, Current, current.Packs ?? []);
        widget.AddField(PreviousEndTimeId, prev.EndsAt);
        widget.AddField(CurrentEndTimeId, current.EndsAt);
        return Task.FromResult<WidgetData?>(widget);
    }

    private static void AddSecureRank(WidgetData widget, LeagueProgressionPayload payload)
    {
        if (payload.IsRankUp)
        {
            widget.AddField(PrevHasSecureRankMarkId, !payload.Prev.IsSecuredRank);
        }

        widget.AddField(CurrentHasSecureRankMarkId, !payload.Current.IsSecuredRank);
        widget.AddField(CurrentSavePointsFractionId, payload.Current.SavePointsFraction);
        if (payload.IsRankUp)
        {
            widget.AddField(PrevSavePointsFractionId, payload.Prev.SavePointsFraction);
        }
    }

    private void AddRanks(WidgetData widget, LeagueProgressionPayload payload)
    {
        var (prev, current) = (payload.Prev, payload.Current);
        var (oldRank, newRank) = (prev.Rank + 1, current.Rank + 1);
        widget.AddField(RankHasOneDigitId, oldRank < 10);
        widget.AddField(FromOneDigitToOneDigitId, oldRank < 10 && newRank < 10);
        widget.AddField(FromOneDigitToTwoDigitsId, oldRank < 10 && newRank >= 10);
        widget.AddField(FromTwoDigitsToTwoDigitsId, oldRank >= 10 && newRank >= 10);
        widget.AddField(IsRankingUpId, payload.IsRankUp);
        widget.AddField(IsLeagueUpId, payload.IsLeagueUp);
        widget.AddField(RankValueFirstDigitId, oldRank / 10);
        widget.AddField(NewRankValueFirstDigitId, newRank / 10);
        widget.AddField(RankValueSecondDigitId, oldRank % 10);
        widget.AddField(NewRankValueSecondDigitId, newRank % 10);
        widget.AddField(PreviousPointsId, prev.Points);
        widget.AddField(CurrentPointsId, current.Points);
        widget.AddField(PreviousRankUpPointsId, prev.RankUpPoints);
        widget.AddField(CurrentRankUpPointsId, current.RankUpPoints);
    }

    /// <param name="widget">Gets them.</param>
    /// <param name="ids">Of the previous or the current rank.</param>
    /// <param name="packs">Of each kind the last one counts.</param>
    private void AddRewards(WidgetData widget, RewardIds ids, List<PackedReward> packs)
    {
        widget.AddField(ids.AmountOfPacks, packs.Count(pack => pack.Type != RewardType.Feature));
        var athlete = packs.FindLast(pack => pack.Type == RewardType.Athlete)?.Athlete;
        widget.AddField(ids.HasAthletePack, athlete is not null);
        if (athlete is not null)
        {
            AddAthlete(widget, ids, athlete);
        }

        var arena = packs.FindLast(pack => pack.Type == RewardType.Arena);
        widget.AddField(ids.HasArenaPack, arena is not null);
        if (arena is not null)
        {
            widget.AddField(ids.Arena, arena.ArenaId);
        }

        var skills = packs.FindLast(pack => pack.Type == RewardType.SkillsPacks);
        widget.AddField(ids.HasSkillzPack, skills is not null);
        if (skills is not null)
        {
            widget.AddField(ids.SkillzRarity, (int)skills.GetPackRarity());
        }

        var currencies = packs.FindLast(pack => pack.Type == RewardType.Currency);
        widget.AddField(ids.HasCurrencyPack, currencies is not null);
        if (currencies is not null)
        {
            widget.AddField($"{ids.Rank}GuaranteedRewardSize", currencies.GetPackAssetSize());
            widget.AddMixture(currencies, $"{ids.Rank}HasGuaranteed");
        }
    }

    private void AddAthlete(WidgetData widget, RewardIds ids, AthleteReward athlete)
    {
        widget.AddField(ids.AthleteId, athlete.Id);

        // Level and role are only told of an athlete whom the client knows.
        if (athletes.GetAthleteData(athlete.Id) is { } known)
        {
            widget.AddField(ids.AthleteLevel, known.Level);
            widget.AddField(ids.AthletePosition, known.Role);
        }

        widget.AddField(ids.CardsAmount, athlete.SpecialSkills.Count);
        foreach (var (card, rarity) in ids.Cards.Zip(athlete.SpecialSkills.Keys))
        {
            widget.AddField(card, (int)rarity - 1);
        }
    }

    /// <summary>What the values are called that tell what a rank brings.</summary>
    private sealed record RewardIds(
        string AmountOfPacks,
        string HasAthletePack,
        string AthleteId,
        string AthleteLevel,
        string AthletePosition,
        string CardsAmount,
        string HasArenaPack,
        string Arena,
        string HasSkillzPack,
        string SkillzRarity,
        string HasCurrencyPack,
        string[] Cards,
        string Rank);
}
