namespace Client.Features.Summary;

/// <summary>What a match has brought the player.</summary>
public interface IMatchSummaryModule
{
    /// <summary>Tells the server that the match is over and fetches what came of it. Ends at once after <see cref="SkipMatchSummary"/>.</summary>
    Task PrepareMatchSummary();

    /// <summary>A match that the player has left has no summary.</summary>
    void SkipMatchSummary();

    void CloseMatchSummary();
}
