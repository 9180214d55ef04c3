using Client.Core.Controllers;
using Scene;
using Scene.Time;

namespace Bench.Matches;

/// <summary>What is known of a match once it is over.</summary>
/// <param name="Seed">Plays it again.</param>
/// <param name="Figures">What it is judged by.</param>
/// <param name="Faults">What must never happen.</param>
/// <param name="LongestIdle">The longest time in which nobody did anything about the ball, in seconds.</param>
public sealed record PlayedMatch(int Seed, MatchFigures Figures, IReadOnlyList<string> Faults, float LongestIdle)
{
    // Far more than ninety seconds of play, their goals and both ceremonies take.
    private const int MostSteps = 300 * SceneClock.StepsPerSecond;

    public static PlayedMatch Play(ClientMatch match, KeyboardUser? user, int seed)
    {
        var watch = new MatchWatch(match);
        var buttons = user is null ? null : new ButtonWatch(match, user, watch.Report);
        var steps = 0;
        for (; !match.IsIn(MatchState.MatchCompleted) && steps < MostSteps; steps++)
        {
            user?.Play();
            match.Game.World.Step();
            watch.Look();
            buttons?.Look();
        }

        if (steps == MostSteps)
        {
            watch.Faults.Add("the match does not end");
        }

        match.Engine.Figures.End();
        match.Engine.Figures.RealSeconds = (double)steps / SceneClock.StepsPerSecond;
        if (user is not null && !IsFollowedByChoice(match.Game.World))
        {
            watch.Faults.Add("nothing can be pressed after the match");
        }

        return new PlayedMatch(seed, match.Engine.Figures, watch.Faults, watch.LongestIdle);
    }

    private static bool IsFollowedByChoice(World world)
    {
        for (var left = 10 * SceneClock.StepsPerSecond; left > 0; left--)
        {
            if (world.Input is { IsEnabled: true, Focus.Current: not null })
            {
                return true;
            }

            world.Step();
        }

        return false;
    }
}
