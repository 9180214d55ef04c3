/*
 * Ends a match in play, checks the progress that its summary reports, then skips the summary and
 * checks that preparing it again leaves no progress.
 */
using Client.Core;
using Client.Core.Controllers;
using Client.Features.Summary;
using Client.Match.Timer;

namespace Tests.Client.Match;

public sealed class SummaryTests
{
    [Fact]
    public void A_match_that_was_played_brings_points_and_one_that_was_left_brings_nothing()
    {
        using var match = new PlayedMatch();
        var summary = match.Game.Module<IMatchSummaryModule>();
        // The ending is started without being awaited, and the wait below lets the game carry it
        // on to MatchCompleted.
        match.Game.Do(() => match.Game.Module<IMatchEndHandler>().EndMatch().Forget());
        match.Game.Until(() => match.IsIn(MatchState.MatchCompleted));
        Assert.Equal(1, summary.LastProgress!.Rank);
        Assert.True(summary.LastProgress.Goal > summary.LastProgress.Points);
        Assert.NotNull(summary.LastProgress.Before);

        match.Game.Do(summary.SkipMatchSummary);
        match.Game.Complete(async () =>
        {
            await summary.PrepareMatchSummary();
            return true;
        });
        Assert.Null(summary.LastProgress);
    }
}
