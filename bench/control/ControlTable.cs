/*
 * Prints the collected figures as two tables, reaction times and shares, each row beside its aim,
 * and returns the numbers for programs. Print fixes the order of the rows; Reaction and Share each
 * print one row and store its values in the dictionary that Print hands back. A figure without
 * samples gets neither a row nor a key.
 */
using System.Runtime.CompilerServices;

namespace Bench.Control;

/// <summary>The figures of the controls beside what they should be.</summary>
public sealed class ControlTable(ControlFigures figures)
{
    private readonly Dictionary<string, double> _printed = new(StringComparer.Ordinal);

    /// <returns>All that was printed, for programs: by names that stay when the words change.</returns>
    public IReadOnlyDictionary<string, double> Print()
    {
        Console.WriteLine($"{"ms from ... to ...",-36}{"times",7}{"mean",7}{"95 %",7}{"worst",7}   aim");
        Reaction(ControlFigures.StickToMovement, 50);
        Reaction(ControlFigures.StickToStanding, 200);
        Reaction(ControlFigures.TurnOfPath, 50);
        Reaction(ControlFigures.TurnOfBody, 150);
        Reaction(ControlFigures.PassAhead, 200);
        Reaction(ControlFigures.PassBehind, 400);
        Reaction(ControlFigures.ShotAhead, 250);
        Reaction(ControlFigures.ShotBehind, 450);
        Reaction(ControlFigures.Lunge, 80);
        Reaction(ControlFigures.LungeToControl, 900);
        Reaction(ControlFigures.Winner, 50);
        Reaction(ControlFigures.Refusal, 1000);

        Console.WriteLine($"{"%",-36}{"times",7}{"share",7}   aim");
        Share(ControlFigures.WrongSwitches, 0, 10);
        Share(ControlFigures.HastySwitches, 0, 3);
        Share(ControlFigures.WrongPasses, 0, 3);
        Share(ControlFigures.OfferedPasses, 80, 100);
        Share(ControlFigures.Refused, 0, 8);
        // Each sample of the refused input is one step, so their count is the whole that the
        // causes are shares of: 30 steps out of 1200 are 2.5 %.
        var steps = figures.Of(ControlFigures.Refused).Count;
        foreach (var (name, count) in figures.Names.Where(name => name.StartsWith("by ", StringComparison.Ordinal))
            .Select(name => (name, figures.Of(name).Count)).OrderByDescending(cause => cause.Count))
        {
            Console.WriteLine($"  {name,-34}{100d * count / steps,14:0.0}");
            // The slice keeps the "y" of "by", so "by Tackle" becomes "y Tackle", then "yTackle",
            // and the key is "refusedByTackle".
            _printed[$"refusedB{name[1..].Replace(" ", "", StringComparison.Ordinal)}"] = Math.Round(100d * count / steps, 1);
        }

        Share(ControlFigures.LostPresses, 0, 8);
        foreach (var (name, count) in figures.Names.Where(name => name.StartsWith("lost: ", StringComparison.Ordinal))
            .Select(name => (name, figures.Of(name).Count)).OrderByDescending(cause => cause.Count))
        {
            Console.WriteLine($"  {name,-34}{100d * count / figures.Of(ControlFigures.LostPresses).Count,14:0.0}");
        }

        return _printed;
    }

    private static string Mark(bool isReached) => isReached ? string.Empty : "missed";

    /// <summary>"ControlFigures.TurnOfPath" is "turnOfPath".</summary>
    private static string KeyOf(string constant) =>
        char.ToLowerInvariant(constant[constant.LastIndexOf('.') + 1]) + constant[(constant.LastIndexOf('.') + 2)..];

    /// <summary>
    /// The compiler fills in the text of the first argument, from which KeyOf makes the key.
    /// Callers must therefore pass the constant itself, and renaming a constant changes the key.
    /// </summary>
    private void Reaction(string name, double aim, [CallerArgumentExpression(nameof(name))] string constant = "")
    {
        if (figures.Of(name) is { Count: > 0 } ms)
        {
            // The samples come sorted: of 40 the index is 40 * 95 / 100 = 38, the second largest.
            // The division rounds down, so the index stays below the count even for a single
            // sample.
            var (mean, late) = (ms.Average(), ms[ms.Count * 95 / 100]);
            // The rounded mean is what is judged, so 50.4 still reaches an aim of 50.
            Console.WriteLine(
                $"{name,-36}{ms.Count,7}{mean,7:0}{late,7:0}{ms[^1],7:0}   {aim,-6}{Mark(Math.Round(mean) <= aim)}");
            var key = KeyOf(constant);
            (_printed[$"{key}Times"], _printed[$"{key}Ms"]) = (ms.Count, Math.Round(mean));
            (_printed[$"{key}LateMs"], _printed[$"{key}WorstMs"]) = (Math.Round(late), Math.Round(ms[^1]));
        }
    }

    private void Share(string name, double from, double to, [CallerArgumentExpression(nameof(name))] string constant = "")
    {
        if (figures.Of(name) is { Count: > 0 } cases)
        {
            // The mean of ones and zeros is the share of ones: 3 out of 40 give 7.5 %.
            var share = 100 * cases.Average();
            Console.WriteLine($"{name,-36}{cases.Count,7}{share,7:0.0}   {$"{from} to {to}",-10}{Mark(share >= from && share <= to)}");
            (_printed[$"{KeyOf(constant)}Times"], _printed[KeyOf(constant)]) = (cases.Count, Math.Round(share, 1));
        }
    }
}
