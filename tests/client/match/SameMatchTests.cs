/*
 * Plays a whole match from one fixed seed and requires the same events, in the same steps and with
 * the ball in the same places, at other frame rates. Play builds a match and drives it to its end.
 * Expected keeps the run at the clock's own rate, made on first use and shared by the cases of the
 * theory.
 */
using System.Numerics;
using Bench.Matches;
using Client.Core.Controllers;
using Client.Match.Actors;
using Scene.Time;

namespace Tests.Client.Match;

public sealed class SameMatchTests
{
    private const int Seed = 5;

    /// <summary>Everything that the engine reports, with the step of the match and with where the ball was seen.</summary>
    private static readonly Lazy<IReadOnlyList<(int Step, string What, Vector3 Ball)>> Expected =
        new(() => Play(SceneClock.StepsPerSecond));

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_seed_has_the_same_events_in_the_same_steps_at_every_frame_rate_and_however_long_the_menu_was_open(int frameRate)
    {
        // Two empty lists would be equal too.
        Assert.NotEmpty(Expected.Value);
        Assert.Equal(Expected.Value, Play(frameRate));
    }

    private static List<(int Step, string What, Vector3 Ball)> Play(int frameRate)
    {
        using var match = new ClientMatch(new MatchTerms(Seed), isPlayedByUser: false, stepsBefore: frameRate);
        var actors = match.Module<IMatchActorsModule>();
        var watch = new MatchWatch(match);
        var pacer = new StepPacer();
        var events = new List<(int Step, string What, Vector3 Ball)>();
        var told = 0;
        for (var step = 0; !match.IsIn(MatchState.MatchEnd);)
        {
            // A frame may bring no step, one or several, so steps are counted and not frames. The
            // end is tested before each step, or a long frame would run on past it.
            for (var left = pacer.Pass(1.0 / frameRate); left > 0 && !match.IsIn(MatchState.MatchEnd); left--, step++)
            {
                match.Game.World.Step();
                watch.Look();
                var news = match.Engine.Story.Skip(told).Events();
                events.AddRange(news.Select(e => (step, e.GetType().Name, actors.GetBallPositionData().Position)));
                told = match.Engine.Story.Count;
            }
        }

        Assert.Empty(watch.Faults);
        Assert.Empty(match.Engine.Figures.FailedDecisions);
        return events;
    }
}
