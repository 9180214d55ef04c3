/*
 * Turns the figures of many matches into a printed table and a dictionary of the same values.
 * Print sends most rows through Mean, Share, Ratio or Part, which differ in what they divide by
 * what, and all four end in Line, which marks, prints and stores. The tricks and the failures
 * write their own rows. A row takes its aim first and then the bounds beyond which it is an alarm.
 * There must be at least one match, since the average of none throws.
 */
using Bench.Matches;
using Engine.Board;

namespace Bench.Rules;

/// <summary>The figures of many matches beside what they should be.</summary>
public sealed class FiguresTable(IReadOnlyList<MatchFigures> matches)
{
    /// <summary>
    /// Print returns this very dictionary, so the caller can add entries of its own. A second Print
    /// overwrites the same keys.
    /// </summary>
    private readonly Dictionary<string, double> _printed = new(StringComparer.Ordinal);

    private IEnumerable<PlayedShot> Shots => matches.SelectMany(m => m.Shots);

    private IEnumerable<PlayedShot> OnTarget => Shots.Where(shot => shot.IsOnTarget);

    private IEnumerable<PlayedPass> Passes => matches.SelectMany(m => m.Passes);

    /// <summary>
    /// Goals with a lead of 0 have no leader, so they are left out of the share.
    /// </summary>
    private IEnumerable<ScoredGoal> LateGoals => matches.SelectMany(m => m.Goals).Where(goal => goal is { SecondsLeft: < 30, Lead: not 0 });

    /// <returns>All that was printed, for programs: by names that stay when the words change.</returns>
    public Dictionary<string, double> Print()
    {
        Console.WriteLine($"{"figure",-34}{"value",9}   {"aim",-16}alarm");
        // An average of 3.4 gets no mark, 2.6 is low, 4.5 is high, and 2.2 or 5.1 is an alarm.
        Mean("goals", "goals", m => Goals(m), 3.0, 3.8, 2.3, 5);
        Share("usualGoals", "goals 1 to 6, % of matches", m => Goals(m) is >= 1 and <= 6, 90, 100);
        Share("goalless", "0:0, % of matches", m => Goals(m) == 0, 0, 4);
        Mean("shots", "shots", m => m.Shots.Count, 8, 12, 6, 16);
        Part("shotsOnTarget", "shots on target %", Shots, shot => shot.IsOnTarget, 75, 85);
        Part("shotsBlocked", "shots blocked in the field %", Shots, shot => shot.Result == ShotResult.Blocked, 8, 20);
        Part("saves", "saves of shots on target %", OnTarget, IsSave, 57, 63, 0, 70);
        // Shots from 5 to 8.5 tiles and from 11.5 to 14 are in none of these three rows, so the
        // rows do not add up to all saves.
        Part("savesClose", "saves within 5 tiles %", OnTarget.Where(shot => shot.Distance < 5), IsSave, 40, 45);
        Part("savesMiddle", "saves at 10 tiles %", OnTarget.Where(shot => shot.Distance is >= 8.5f and < 11.5f), IsSave, 55, 65);
        Part("savesFar", "saves over 14 tiles %", OnTarget.Where(shot => shot.Distance >= 14), IsSave, 75, 90);
        Share("sixSavesInARow", "a keeper saves six in a row %", HasWall, 0, 3);
        Mean("passes", "passes", m => m.Passes.Count, 24, 34, 18);
        Part("passCompletion", "passes completed %", Passes, IsReceived, 82, 88, 75, 93);
        Part("shortPassCompletion", "short passes completed %", Passes.Where(pass => !pass.IsLong), IsReceived, 90, 95);
        Part("longPassCompletion", "long and high passes completed %", Passes.Where(pass => pass.IsLong), IsReceived, 65, 75);
        Part("passesIntercepted", "passes intercepted %", Passes, pass => pass.Result == PassResult.Intercepted, 10, 13, 0, 18);
        // A match without entries counts as 0, where Average alone would throw.
        Mean("passDirections", "directions that offer a pass", m => m.PassDirections.DefaultIfEmpty().Average(), 3, 8);
        // The 0.9 brings a match of 90 s to 100 s: 45 watching seconds give 45 / 10 / 0.9 = 5.
        Mean("standing", "s standing, of 100 s of a player", m => m.WatchingSeconds / 10 / 0.9, 0, 10);
        Mean("possessionChanges", "ball changes sides", m => m.PossessionChanges, 14, 20, 0, 26);
        Mean("tackles", "tackles tried", m => m.Challenges[AthleteActionType.TackleIntent].Tried, 5, 8);
        Won("tacklesWon", "tackles won %", AthleteActionType.TackleIntent, 42, 50, 30);
        Mean("slides", "slides tried", m => m.Challenges[AthleteActionType.SlideTackleIntent].Tried, 0.5, 3);
        Won("slidesWon", "slides won %", AthleteActionType.SlideTackleIntent, 50, 55);
        Mean("presses", "presses tried", m => m.Challenges[AthleteActionType.PressIntent].Tried, 1, 8);
        Won("pressesWon", "presses won %", AthleteActionType.PressIntent, 15, 25);
        Mean("ballActions", "ball actions", m => m.BallActions, 45, 75, 40);
        Mean("dullSeconds", "seconds in gaps over 2.5 s", m => m.DullSeconds, 0, 9);
        Share("gapUnder4", "longest gap under 4 s, % of matches", m => m.LongestGap < 4, 95, 100);
        // The aim is none at all, yet 1 match in 100 is only high, and 2 are an alarm.
        Share("gapOver6", "gap over 6 s, % of matches", m => m.LongestGap > 6, 0, 0, 0, 1);
        Ratio("looseBallsHome", "loose balls to home %", m => m.LooseBallsHome, m => m.LooseBalls, 45, 55, 40, 60);
        Share("marginTo1", "margin 0 or 1, % of matches", m => Math.Abs(m.HomeGoals - m.AwayGoals) <= 1, 60, 70, 50);
        Share("marginFrom4", "margin 4 or more, % of matches", m => Math.Abs(m.HomeGoals - m.AwayGoals) >= 4, 0, 5);
        // IsComeback is true for a match without goals, so those have to be taken out first.
        Part("comebacks", "first goal against, not lost %", matches.Where(m => m.Goals.Count > 0), IsComeback, 33, 42, 25);
        Part("lateGoalsOfLeader", "late goals by who leads %", LateGoals, goal => goal.Lead > 0, 45, 55);
        // The first match decides for all of them whether the row appears.
        if (matches[0].RealSeconds > 0)
        {
            Mean("realSeconds", "real length, s", m => m.RealSeconds, 110, 130, 0, 150);
        }

        Share("homeWins", "home wins %", m => m.HomeGoals > m.AwayGoals, 33, 41);
        Share("draws", "draws %", m => m.HomeGoals == m.AwayGoals, 21, 31);
        Share("awayWins", "away wins %", m => m.HomeGoals < m.AwayGoals, 33, 41);
        Part("goalsHome", "goals by home %", matches.SelectMany(m => m.Goals), goal => goal.Side == AthleteTeamSide.Home, 48, 52);
        Part("shotsHome", "shots by home %", Shots, shot => shot.Side == AthleteTeamSide.Home, 48, 52);
        Part("passesHome", "passes by home %", Passes, pass => pass.Side == AthleteTeamSide.Home, 48, 52);
        // Without an upper end the row shows no aim and gets no mark. It only informs.
        Mean("decisions", "decisions", m => m.DecisionMs.Count, 0, double.MaxValue);
        PrintTricks();

        // The engine's messages end with who it was.
        var failures = matches.SelectMany(m => m.FailedDecisions.Concat(m.Failures)).CountBy(failure => failure.Split(" for ")[0]);
        // At most ten kinds are shown, but the sum below counts all of them.
        foreach (var (failure, count) in failures.OrderByDescending(failure => failure.Value).Take(10))
        {
            Console.WriteLine($"failed {count} times: {failure}");
        }

        _printed["failures"] = failures.Sum(failure => failure.Value);
        return _printed;
    }

    private static int Goals(MatchFigures match) => match.Goals.Count;

    private static bool IsSave(PlayedShot shot) => shot.Result == ShotResult.Saved;

    private static bool IsReceived(PlayedPass pass) => pass.Result == PassResult.Received;

    /// <summary>
    /// True if the side of the first goal scored no more than half of all goals: 1 of 2 is a draw
    /// and counts, 2 of 3 is a win and does not. Without goals it compares 0 with 0 and is true.
    /// </summary>
    private static bool IsComeback(MatchFigures match) =>
        match.Goals.Count(goal => goal.Side == match.Goals[0].Side) * 2 <= match.Goals.Count;

    private static bool HasWall(MatchFigures match)
    {
        const int Wall = 6;

        return match.Shots.Where(shot => shot.IsOnTarget).GroupBy(shot => shot.Side).Any(shots =>
        {
            var saves = 0;
            // Needs the shots in the order they were played, which GroupBy keeps. A shot on target
            // that is not saved sets the count back, so 4 saves, a goal and 5 saves are no wall.
            // Shots off target were dropped before and do not break a row.
            return shots.Any(shot => (saves = IsSave(shot) ? saves + 1 : 0) >= Wall);
        });
    }

    private static string Place(PlayedShot shot)
    {
        const float Wing = 5;

        // The upper bounds are exclusive: 3.9 is still "0 to 3", and 4 belongs to the next band.
        var from = shot.Ahead switch { < 4 => "0 to 3", < 8 => "4 to 7", < 12 => "8 to 11", _ => "12 and more" };
        return $"{from} tiles out, {(shot.Aside < Wing ? "in the middle" : "from a wing")}";
    }

    private void Line(string key, string name, double value, double from, double to, double alarmFrom, double alarmTo)
    {
        // The alarm is asked first and so wins over low and high. A value on a bound is still
        // good. It is judged before rounding: with an aim up to 3.8, 3.84 prints as 3.8 and is
        // high.
        var mark = value < alarmFrom || value > alarmTo ? "ALARM" : value >= from && value <= to ? "" : value < from ? "low" : "high";
        var aim = to == double.MaxValue ? "" : $"{from:0.#} to {to:0.#}";
        Console.WriteLine($"{name,-34}{value,9:0.0}   {aim,-16}{mark}");
        _printed[key] = Math.Round(value, 1);
    }

    /// <summary>
    /// Each match weighs the same, however much happened in it.
    /// </summary>
    private void Mean(
        string key,
        string name,
        Func<MatchFigures, double> figure,
        double from,
        double to,
        double alarmFrom = 0,
        double alarmTo = double.MaxValue) =>
        Line(key, name, matches.Average(figure), from, to, alarmFrom, alarmTo);

    private void Share(
        string key,
        string name,
        Func<MatchFigures, bool> isCounted,
        double from,
        double to,
        double alarmFrom = 0,
        double alarmTo = 100) =>
        Line(key, name, 100d * matches.Count(isCounted) / matches.Count, from, to, alarmFrom, alarmTo);

    /// <summary>
    /// Sums first and then divides, so matches with many tries weigh more: 1 of 1 and 0 of 9 give
    /// 10 %, not 50 %. With nothing to divide by, the divisor is 1 and the row shows 0.
    /// </summary>
    private void Ratio(
        string key,
        string name,
        Func<MatchFigures, int> part,
        Func<MatchFigures, int> whole,
        double from,
        double to,
        double alarmFrom = 0,
        double alarmTo = 100) =>
        Line(key, name, 100d * matches.Sum(part) / Math.Max(1, matches.Sum(whole)), from, to, alarmFrom, alarmTo);

    private void Part<T>(
        string key,
        string name,
        IEnumerable<T> all,
        Func<T, bool> isCounted,
        double from,
        double to,
        double alarmFrom = 0,
        double alarmTo = 100)
    {
        // Read once into a list, because the sources are queries that would run again for each
        // count.
        var list = all.ToList();
        Line(key, name, 100d * list.Count(isCounted) / Math.Max(1, list.Count), from, to, alarmFrom, alarmTo);
    }

    /// <summary>No place and no skill may score most of the time or make most of the goals: people would try nothing else.</summary>
    private void PrintTricks()
    {
        const double Rare = 0.01;

        var goals = Shots.Count(shot => shot.Result == ShotResult.Goal);
        // Each shot is in two groups, its place and its action, so the shares can add up to more
        // than 100 %. A trick needs more than 1 % of the shots: of 400, at least 5.
        var tricks = Shots.GroupBy(Place).Concat(Shots.GroupBy(shot => shot.ActionId)).Where(trick => trick.Count() > Rare * Shots.Count());
        // Ordinal order compares characters, so "12 and more" comes before "4 to 7".
        foreach (var trick in tricks.OrderBy(trick => trick.Key, StringComparer.Ordinal))
        {
            var scored = trick.Count(shot => shot.Result == ShotResult.Goal);
            // With 40 shots, 10 of them goals, and 50 goals in all, success is 25 % and the share
            // 20 %.
            var (success, share) = (100d * scored / trick.Count(), 100d * scored / Math.Max(1, goals));
            var mark = success > 55 ? "high" : "";
            Console.WriteLine($"{trick.Key,-34}{success,9:0.0}   {"0 to 55",-16}{mark,-6}{share:0} % of all goals");
            // These keys carry the trick's name, so which of them exist depends on the matches
            // played.
            _printed[$"scored, {trick.Key}"] = Math.Round(success, 1);
            _printed[$"of all goals, {trick.Key}"] = Math.Round(share);
        }
    }

    private void Won(string key, string name, AthleteActionType type, double from, double to, double alarmFrom = 0) =>
        Ratio(key, name, m => m.Challenges[type].Won, m => m.Challenges[type].Tried, from, to, alarmFrom);
}
