using System.Diagnostics;
using Engine.Actions;
using Engine.Board.Configs;
using Engine.Driver;
using Server.Tables;

namespace Bench.Rules;

/// <summary>Plays matches of bots against bots and tells whether they look like football.</summary>
public sealed class EngineMeasure : IMeasure
{
    public string Name => "engine";

    public string Description => "matches of 90 s, bots against bots: figures of play and time (--strength 110: home has 10 % more)";

    public object Run(BenchOptions options)
    {
        var count = options.Count(100);
        var athletes = ShippedMatches.ReadAthletes();
        var home = new Side(options.Number("strength", 100) / 100d, options.Number("level", 10), options.Number("skills", 0));
        var away = new Side(1, options.Number("away-level", 10), options.Number("skills", 0));

        // The first match pays for compiling.
        Play(ShippedMatches.ReadConfig(), athletes, options.Seed, home, away);

        var cpuStart = Process.GetCurrentProcess().TotalProcessorTime;
        var matches = RuleMatches.Play(options, count, (config, i) => Play(config, athletes, options.Seed + i, home, away));

        // Time on the processors, not on the wall: what else runs on the machine does not count.
        var cpuSeconds = (Process.GetCurrentProcess().TotalProcessorTime - cpuStart).TotalSeconds;
        var decisions = MeasureDecisions(athletes, options.Seed, home, away);
        var result = new FiguresTable(matches).Print();
        result["matches"] = count;
        result["timesRealTime"] = Math.Round(count * ShippedMatches.Seconds / cpuSeconds, 1);
        result["decisionMs"] = Math.Round(decisions.Average(), 4);
        result["decisionP99Ms"] = Math.Round(decisions[decisions.Count * 99 / 100], 4);
        result["memoryMb"] = Process.GetCurrentProcess().WorkingSet64 / 1_000_000;
        return result;
    }

    /// <summary>
    /// The same match has the same decisions, so each is measured several times and the shortest counts: that one was not interrupted.
    /// </summary>
    private static List<double> MeasureDecisions(AthleteTable athletes, int seed, Side home, Side away)
    {
        const int Matches = 3;
        const int Times = 4;

        var config = ShippedMatches.ReadConfig();
        var shortest = new List<double>();
        for (var i = 0; i < Matches; i++)
        {
            var runs = Enumerable.Range(0, Times).Select(_ => Play(config, athletes, seed + i, home, away).DecisionMs).ToList();
            shortest.AddRange(runs[0].Select((_, decision) => runs.Min(run => run[decision])));
        }

        return [.. shortest.Order()];
    }

    private static MatchFigures Play(ConfigSuite config, AthleteTable athletes, int seed, Side home, Side away) =>
        new HeadlessMatch(MatchControl.Use(config, ShippedMatches.MakeBoard(config, athletes, seed, home, away)), config).Play();
}
