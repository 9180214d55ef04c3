namespace Server.Tables;

/// <summary>Tournaments and seasons follow each other without a gap and are the same for all players.</summary>
public static class Calendar
{
    // A Monday.
    private static readonly DateTime First = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public static int Number(DateTime now, int days) => (int)Math.Floor((now - First).TotalDays / days);

    public static DateTime Start(int number, int days) => First.AddDays((double)number * days);

    /// <summary>
    /// Whether something of that length is over. If it ends later than it could, the clock was ahead when it began, and its
    /// end may be years away.
    /// </summary>
    public static bool IsOver(DateTime end, TimeSpan length, DateTime now) => now >= end || end - now > length;
}
