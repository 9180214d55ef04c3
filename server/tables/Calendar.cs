namespace Server.Tables;

/// <summary>Tournaments and seasons follow each other without a gap and are the same for everybody.</summary>
public static class Calendar
{
    // A Monday.
    private static readonly DateTime First = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public static int Number(DateTime now, int days) => (int)((now - First).TotalDays / days);

    public static DateTime Start(int number, int days) => First.AddDays((double)number * days);
}
