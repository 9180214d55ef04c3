using Engine.Actions;
using Engine.Board;
using Engine.Board.Events;
using Engine.Driver;
using Server.Tables;

namespace Bench.Rules;

/// <summary>Tells what the stars buy that make athletes better: felt over an evening, never the whole match.</summary>
public sealed class UpgradesMeasure : IMeasure
{
    private static readonly int[] Leads = [1, 5, 10];

    public string Name => "upgrades";

    public string Description => "what athletes gain by a level, by 5 and by 10: their values, and how often they win the ball or keep it";

    public object? Run(BenchOptions options)
    {
        var growth = TableFile.Read<EconomyTable>(ShippedMatches.ContentFolder, "economy.json").AthleteLevels.Growth;
        var athletes = ShippedMatches.ReadAthletes();
        Console.WriteLine("levels ahead   values %   of 100 duels, won more   for each level   +-");
        foreach (var levels in Leads)
        {
            var strength = Math.Pow(1 + growth, levels);
            var duels = RuleMatches.Play(options, options.Count(1000), (config, i) =>
            {
                // Both sides are the better one in turn: two matches each, so that each has the first ball once.
                var better = i % 4 < 2 ? AthleteTeamSide.Home : AthleteTeamSide.Away;
                var (home, away) = better == AthleteTeamSide.Home ? (new Side(strength), new Side()) : (new Side(), new Side(strength));
                var board = ShippedMatches.MakeBoard(config, athletes, options.Seed + i, home, away);
                var match = new HeadlessMatch(MatchControl.Use(config, board), config);
                match.Play();
                return match.Story.Events().OfType<IntentChallengeAttemptEvent>()
                    .Select(duel => new Duel(duel.AthleteSide == better, duel.State == ChallengedEventState.Won))
                    .ToList();
            }).SelectMany(match => match).ToList();

            // Between equals both shares are the same. Half of what lies between them is what the better side adds.
            var (attack, defence) = (duels.Where(duel => duel.IsByBetter).ToList(), duels.Where(duel => !duel.IsByBetter).ToList());
            var gain = 50 * (attack.Average(duel => duel.IsWon ? 1d : 0d) - defence.Average(duel => duel.IsWon ? 1d : 0d));
            var error = 50 / Math.Sqrt(duels.Count);
            Console.WriteLine(
                $"{levels,12}{100 * (strength - 1),11:0.0}{gain,25:+0.0;-0.0}{gain / levels,17:+0.00;-0.00}{error / levels,5:0.00}");
        }

        return null;
    }

    private readonly record struct Duel(bool IsByBetter, bool IsWon);
}
