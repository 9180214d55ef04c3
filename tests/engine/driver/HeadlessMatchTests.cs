/*
 * Plays full matches without a scene and judges them by their figures and their events. Play
 * builds a board from a seed, lets the match run to its end and returns it, so a test only reads
 * what is left behind. The config is read once and shared, while athletes and board are made anew
 * for every match.
 */
using Engine.Actions;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Driver;
using Sixaside.Samples;

namespace Tests.Engine.Driver;

/// <summary>Whole matches of bots against bots on the shipped data: they find what no small test looks for.</summary>
public sealed class HeadlessMatchTests
{
    private static readonly ConfigSuite Config = ShippedMatches.ReadConfig();

    [Fact]
    public void Matches_run_to_their_end_without_a_bot_at_a_loss()
    {
        // Seeds 100 to 105 modulo 6 give the levels 4, 5, 0, 1, 2 and 3, so every level from 0 to
        // 5 is played once.
        var matches = Enumerable.Range(100, 6).Select(seed => Play(seed, skillLevel: seed % 6)).ToList();

        Assert.Empty(matches.SelectMany(match => match.Figures.FailedDecisions.Concat(match.Figures.Failures)));
        Assert.All(matches, match => Assert.True(match.Figures is { Passes.Count: > 5, BallActions: > 20, LongestGap: < 8 }));
        // The bounds hold for the average, so one match may end without a goal as long as the six
        // have 6 to 36 together.
        Assert.InRange(matches.Average(match => match.Figures.HomeGoals + match.Figures.AwayGoals), 1, 6);
    }

    [Fact]
    public void The_same_seed_gives_the_same_match()
    {
        static IEnumerable<string> Story(HeadlessMatch match) => match.Story.Events()
            .OfType<AthleteActionEvent>()
            .Select(e => $"{e.AthleteId} {e.Id} {e.From} {e.ActionTo} {e.OutcomeType} {e.TossResult} of {e.Score}");

        Assert.Equal(Story(Play(7, skillLevel: 3)), Story(Play(7, skillLevel: 3)));
        // Another seed has to differ, or the check above would also pass if the seed had no
        // effect.
        Assert.NotEqual(Story(Play(7, skillLevel: 3)), Story(Play(8, skillLevel: 3)));
    }

    private static HeadlessMatch Play(int seed, int skillLevel)
    {
        var side = new Side(SkillLevel: skillLevel);
        var board = ShippedMatches.MakeBoard(Config, ShippedMatches.ReadAthletes(), seed, side, side);
        var match = new HeadlessMatch(MatchControl.Use(Config, board), Config);
        match.Play();
        return match;
    }
}
