using Bench.Matches;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Scene.Time;

namespace Tests.Client.Match;

public sealed class SameMatchTests
{
    private const int Seed = 5;

    /// <summary>The score after each goal, with the step of the match in which it fell.</summary>
    private static readonly Lazy<IReadOnlyList<(int Step, int Home, int Away)>> Expected = new(() => Play(SceneClock.StepsPerSecond));

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_seed_has_the_same_goals_in_the_same_steps_at_every_frame_rate(int frameRate)
    {
        Assert.NotEmpty(Expected.Value);
        Assert.Equal(Expected.Value, Play(frameRate));
    }

    private static List<(int Step, int Home, int Away)> Play(int frameRate)
    {
        using var match = new ClientMatch(new MatchTerms(Seed), isPlayedByUser: false);
        var rules = match.Module<IMatchModule>();
        var watch = new MatchWatch(match);
        var pacer = new StepPacer();
        var goals = new List<(int Step, int Home, int Away)>();
        for (var step = 0; !match.IsIn(MatchState.MatchEnd);)
        {
            for (var left = pacer.Pass(1.0 / frameRate); left > 0; left--, step++)
            {
                match.Game.World.Step();
                watch.Look();
                if (goals.Count < rules.HomeScore + rules.AwayScore)
                {
                    goals.Add((step, rules.HomeScore, rules.AwayScore));
                }
            }
        }

        Assert.Empty(watch.Faults);
        return goals;
    }
}
