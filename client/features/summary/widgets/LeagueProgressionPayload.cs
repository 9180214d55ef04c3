using Client.Core.Tools;
using Client.Features.Rewards;

namespace Client.Features.Summary.Widgets;

/// <summary>How a match has moved the player on the ladder.</summary>
/// <param name="Current">After the match.</param>
/// <param name="Prev">Before it.</param>
/// <param name="Multiplier">So much more the match has brought.</param>
/// <param name="OnlyWinsCount">Whether nothing else than a win would have counted.</param>
public sealed record LeagueProgressionPayload(ProgressionData Current, ProgressionData Prev, int Multiplier = 1, bool OnlyWinsCount = false)
{
    public bool IsRankUp => Current.Rank != Prev.Rank;

    public bool IsLeagueUp => Current.League != Prev.League;

    /// <summary>Whether the new rank itself is what there is to see: nobody joins, nothing is opened, and no league begins.</summary>
    public bool HasRankFeast => IsRankUp && !IsLeagueUp && (Prev.Packs ?? []).TrueForAll(
        pack => pack.Type is not (RewardType.Athlete or RewardType.SkillsPacks) && pack.GetCurrency(CurrencyType.Blaze) is null);

    /// <summary>No points are ever lost. Fewer than before are those of a new rank, or of another round of the last one.</summary>
    public bool HasBegunAnew => Current.Points <= Prev.Points;

    public int GainedPoints => Current.Points - Prev.Points + (HasBegunAnew ? Prev.RankUpPoints : 0);
}

/// <param name="Rank">From 0.</param>
/// <param name="Points">In this rank.</param>
/// <param name="SavePoints">So many keep the rank at the season's end.</param>
/// <param name="RankUpPoints">So many lead to the next rank.</param>
/// <param name="League">Its place on the ladder.</param>
/// <param name="StartedAt">The season's beginning.</param>
/// <param name="EndsAt">The season's end.</param>
/// <param name="Packs">What the next rank brings.</param>
/// <param name="IsSecuredRank">Whether the rank is kept already.</param>
/// <param name="IsLastRank">It can be won again and again. What that brings lies in the inbox.</param>
public sealed record ProgressionData(
    int Rank, int Points, int SavePoints, int RankUpPoints, int League, DateTime StartedAt, DateTime EndsAt, List<PackedReward>? Packs,
    bool IsSecuredRank, bool IsLastRank)
{
    public float SavePointsFraction => SavePoints.ShareOf(RankUpPoints);
}
