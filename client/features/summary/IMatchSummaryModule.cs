namespace Client.Features.Summary;

/// <summary>What a match has brought the player.</summary>
public interface IMatchSummaryModule
{
    /// <summary>None before the first match of this session, and after one that has been left.</summary>
    RankProgress? LastProgress { get; }

    /// <summary>Whether the player has left the last match.</summary>
    bool IsSkipped { get; }

    /// <summary>
    /// Tells the server that the match is over and fetches what came of it. Ends at once after <see cref="SkipMatchSummary"/>.
    /// </summary>
    Task PrepareMatchSummary();

    /// <summary>A match that the player has left has no summary.</summary>
    void SkipMatchSummary();
}

/// <param name="Rank">As players count, from 1.</param>
/// <param name="Points">Of this rank, after the match.</param>
/// <param name="Goal">So many lead to the next rank.</param>
/// <param name="Before">The points before the match; none when the rank is new.</param>
public sealed record RankProgress(int Rank, int Points, int Goal, int? Before);
