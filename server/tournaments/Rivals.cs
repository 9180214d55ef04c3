using Server.Players;
using Server.Tables;

namespace Server.Tournaments;

/// <summary>
/// The others in a tournament. They are made up, but they play whole matches by the same table, at the hours that suit them, and nothing
/// that the player does moves them.
/// </summary>
public sealed class Rivals(GameTables tables)
{
    private const int MostGoals = 5;

    // Few are nearly as good as the best.
    private const double Steepness = 3.7;

    private TournamentTable Table => tables.Tournaments;

    /// <summary>The points of all rivals at that moment, in the order of the table.</summary>
    public IEnumerable<(string Nickname, int Points)> At(TournamentEntry entry, DateTime now)
    {
        var played = now - Calendar.Start(entry.Number, Table.Days);
        return Table.Rivals.Select((name, i) => (name, Points(new Random((entry.Number * 1000) + i), entry, played)));
    }

    /// <param name="luck">The same for each look at the same rival and tournament.</param>
    /// <param name="entry">For the league that they play in.</param>
    /// <param name="now">Since the tournament's beginning.</param>
    private int Points(Random luck, TournamentEntry entry, TimeSpan now)
    {
        var mode = Table.Mode(entry.Number);
        var multiplier = Math.Min(entry.League + 1, tables.Economy.Bets.Max(bet => bet.Multiplier));
        var aim = Table.BestRivals[entry.League] * Math.Pow(1 - luck.NextDouble(), Steepness);
        var usualHour = luck.Next(24);
        var (points, inTheEnd) = (0, 0);
        while (inTheEnd < aim)
        {
            var (goals, conceded) = (luck.Next(MostGoals), luck.Next(MostGoals));
            var won = mode.PointsFor(goals, goals - conceded, multiplier);
            inTheEnd += won;

            // Some evening, within two hours.
            var at = TimeSpan.FromDays(luck.Next(Table.Days)) + TimeSpan.FromHours((usualHour + (2 * luck.NextDouble())) % 24);
            points += at <= now ? won : 0;
        }

        return points;
    }
}
