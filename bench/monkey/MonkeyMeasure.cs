using System.Collections.Concurrent;

namespace Bench.Monkey;

/// <summary>Lets monkeys into all rooms of the game and tells what they have broken.</summary>
internal sealed class MonkeyMeasure : IMeasure
{
    // Nobody: a first start, with the lessons.
    private static readonly SamplePlayer?[] Players = [null, SamplePlayer.New, SamplePlayer.MidSeason, SamplePlayer.Rich];

    public string Name => "monkey";

    public string Description =>
        "presses anything anywhere, also while the server is ill or gone "
        + "(--count 8 monkeys from --seed 1 on, --presses 2000 each, --threads 4)";

    public object Run(BenchOptions options)
    {
        var visits = new ConcurrentBag<Visit>();
        Parallel.For(0, options.Count(2 * Players.Length), options.Threads, i =>
        {
            var seed = options.Seed + i;
            using var visit = new Visit(Players[seed / 2 % Players.Length], seed);
            visit.Play(options.Number("presses", 2000));
            visits.Add(visit);
            Console.WriteLine(visit);
        });

        return new
        {
            presses = visits.Sum(visit => visit.Presses),
            controls = visits.SelectMany(visit => visit.Controls).Distinct().Count(),
            matches = visits.Sum(visit => visit.Matches),
            hours = Math.Round(visits.Sum(visit => visit.Hours), 1),
            faults = visits.Sum(visit => visit.Faults.Count),
        };
    }
}
