using Engine.Board;
using Engine.Driver;

namespace Bench.Rules;

/// <summary>The figures of many matches beside what they should be.</summary>
public sealed class FiguresTable(IReadOnlyList<MatchFigures> matches)
{
    public void Print()
    {
        Console.WriteLine($"{"figure",-34}{"value",9}   {"aim",-16}alarm");
        Mean("goals", m => Goals(m), 3.0, 3.8, 2.3, 5);
        Share("goals 1 to 6", m => Goals(m) is >= 1 and <= 6, 90, 100);
        Share("0:0", m => Goals(m) == 0, 0, 4);
        Mean("shots", m => m.Shots, 8, 12, 6, 16);
        Ratio("shots on target %", m => m.ShotsOnTarget.Count, m => m.Shots, 70, 90);
        Ratio("saves of shots on target %", m => m.Saves, m => m.ShotsOnTarget.Count, 57, 63, 0, 70);
        Saves("saves within 5 tiles %", 0, 5, 40, 45);
        Saves("saves at 10 tiles %", 8.5f, 11.5f, 55, 65);
        Saves("saves over 14 tiles %", 14, 99, 75, 90);
        Mean("passes", m => m.Passes, 24, 34, 18);
        Ratio("passes completed %", m => m.PassesCompleted, m => m.Passes, 82, 88, 75, 93);
        Ratio("passes intercepted %", m => m.PassesIntercepted, m => m.Passes, 10, 13, 0, 18);
        Mean("directions that offer a pass", m => m.PassDirections.DefaultIfEmpty().Average(), 3, 8);
        Mean("s standing, of 100 s of a player", m => m.WatchingSeconds / 10 / 0.9, 0, 10);
        Mean("ball changes sides", m => m.PossessionChanges, 14, 20, 0, 26);
        Mean("tackles tried", m => m.Challenges[AthleteActionType.TackleIntent].Tried, 5, 8);
        Won("tackles won %", AthleteActionType.TackleIntent, 42, 50, 30);
        Mean("slides tried", m => m.Challenges[AthleteActionType.SlideTackleIntent].Tried, 0.5, 3);
        Won("slides won %", AthleteActionType.SlideTackleIntent, 50, 55);
        Mean("presses tried", m => m.Challenges[AthleteActionType.PressIntent].Tried, 1, 8);
        Won("presses won %", AthleteActionType.PressIntent, 15, 25);
        Mean("ball actions", m => m.BallActions, 45, 75, 40);
        Mean("seconds in gaps over 2.5 s", m => m.DullSeconds, 0, 9);
        Share("longest gap under 4 s, % of matches", m => m.LongestGap < 4, 95, 100);
        Share("gap over 6 s, % of matches", m => m.LongestGap > 6, 0, 0, 0, 1);
        Ratio("loose balls to home %", m => m.LooseBallsHome, m => m.LooseBalls, 45, 55, 40, 60);
        Share("margin 0 or 1, % of matches", m => Math.Abs(m.HomeGoals - m.AwayGoals) <= 1, 60, 70, 50);
        Share("margin 4 or more, % of matches", m => Math.Abs(m.HomeGoals - m.AwayGoals) >= 4, 0, 5);
        Ratio("first goal against, still not lost %", m => IsComeback(m) ? 1 : 0, m => m.Goals.Count > 0 ? 1 : 0, 33, 42, 25);
        Share("home wins %", m => m.HomeGoals > m.AwayGoals, 33, 41);
        Share("draws %", m => m.HomeGoals == m.AwayGoals, 21, 31);
        Share("away wins %", m => m.HomeGoals < m.AwayGoals, 33, 41);
        Mean("decisions", m => m.DecisionMs.Count, 0, double.MaxValue);

        // The engine's messages end with who it was.
        var failures = matches.SelectMany(m => m.FailedDecisions.Concat(m.Failures)).CountBy(failure => failure.Split(" for ")[0]);
        foreach (var (failure, count) in failures.OrderByDescending(failure => failure.Value).Take(10))
        {
            Console.WriteLine($"failed {count} times: {failure}");
        }
    }

    private static int Goals(MatchFigures match) => match.HomeGoals + match.AwayGoals;

    private static bool IsComeback(MatchFigures match) =>
        match.Goals.Count > 1 && match.Goals.Count(side => side == match.Goals[0]) * 2 <= match.Goals.Count;

    private static void Line(string name, double value, double from, double to, double alarmFrom, double alarmTo)
    {
        var mark = value < alarmFrom || value > alarmTo ? "ALARM" : value >= from && value <= to ? "" : value < from ? "low" : "high";
        var aim = to == double.MaxValue ? "" : $"{from:0.#} to {to:0.#}";
        Console.WriteLine($"{name,-34}{value,9:0.0}   {aim,-16}{mark}");
    }

    private void Mean(
        string name, Func<MatchFigures, double> figure, double from, double to, double alarmFrom = 0, double alarmTo = double.MaxValue) =>
        Line(name, matches.Average(figure), from, to, alarmFrom, alarmTo);

    private void Share(
        string name, Func<MatchFigures, bool> isCounted, double from, double to, double alarmFrom = 0, double alarmTo = 100) =>
        Line(name, 100d * matches.Count(isCounted) / matches.Count, from, to, alarmFrom, alarmTo);

    private void Ratio(
        string name, Func<MatchFigures, int> part, Func<MatchFigures, int> whole, double from, double to, double alarmFrom = 0, double alarmTo = 100) =>
        Line(name, 100d * matches.Sum(part) / Math.Max(1, matches.Sum(whole)), from, to, alarmFrom, alarmTo);

    private void Saves(string name, float fromTiles, float toTiles, double from, double to) => Ratio(
        name,
        m => m.ShotsOnTarget.Count(shot => shot.IsSaved && shot.Distance >= fromTiles && shot.Distance < toTiles),
        m => m.ShotsOnTarget.Count(shot => shot.Distance >= fromTiles && shot.Distance < toTiles),
        from,
        to);

    private void Won(string name, AthleteActionType type, double from, double to, double alarmFrom = 0) =>
        Ratio(name, m => m.Challenges[type].Won, m => m.Challenges[type].Tried, from, to, alarmFrom);
}
