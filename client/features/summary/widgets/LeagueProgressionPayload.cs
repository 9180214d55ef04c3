using Client.Core.Tools;
using Client.Features.Rewards;

namespace Client.Features.Summary.Widgets;

/// <summary>How a match has moved the player on the ladder.</summary>
/// <param name="Current">After the match.</param>
/// <param name="Prev">Before it.</param>
/// <param name="Multiplier">So much more the match has brought.</param>
public sealed record LeagueProgressionPayload(ProgressionData Current, ProgressionData Prev, int Multiplier = 1)
{
    public bool IsRankUp => Current.Rank != Prev.Rank;

    public bool IsLeagueUp => Current.League != Prev.League;

    /// <summary>No points are ever lost: without more than before, the rank has run full meanwhile, also the last one, which has no next.</summary>
    public int GainedPoints => Current.Points - Prev.Points + (IsRankUp || Current.Points <= Prev.Points ? Prev.RankUpPoints : 0);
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
public sealed record ProgressionData(
    int Rank, int Points, int SavePoints, int RankUpPoints, int League, DateTime StartedAt, DateTime EndsAt, List<PackedReward>? Packs,
    bool IsSecuredRank)
{
    public float SavePointsFraction => SavePoints.ShareOf(RankUpPoints);
}
