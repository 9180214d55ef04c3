using System.Globalization;

namespace Client.Core.Tools;

/// <summary>How times and durations are shown.</summary>
public static class TimeUtils
{
    /// <summary>Milliseconds since 1970, as the player's clock shows them.</summary>
    public static DateTime ConvertUnixTimestampToDateTime(long milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).LocalDateTime;

    /// <summary>Whole seconds since 1970, by what the clock shows: the time zone is left aside.</summary>
    public static long ConvertDateTimeToUnixTimestamp(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;

    public static string GetMonth(DateTime time) => CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(time.Month);

    /// <param name="target">In UTC. None is the earliest moment there is.</param>
    /// <param name="time">Says what time it is.</param>
    public static string GetTimeLeftToTarget(DateTime target, TimeProvider time)
    {
        var left = target - time.GetUtcNow().UtcDateTime;
        return left switch
        {
            _ when target == default => string.Empty,
            _ when left <= TimeSpan.Zero => "times up",
            { TotalDays: >= 1 } => $"{left.Days}d:{left.Hours}h:{left.Minutes}m",
            { TotalHours: >= 1 } => $"{left.Hours}h:{left.Minutes}m",
            { TotalMinutes: >= 1 } => $"{left.Minutes}m:{left.Seconds}s",
            _ => $"{left.Seconds}s",
        };
    }

    /// <summary>The two largest units of a duration.</summary>
    public static string FormatDurationToTickTime(TimeSpan span, string endText = "0s", bool hasColumnSeparator = false)
    {
        var separator = hasColumnSeparator ? ": " : string.Empty;
        return span switch
        {
            { Days: > 0 } => $"{span.Days:N0}d {separator}{span.Hours:N0}h",
            { Hours: > 0 } => $"{span.Hours:N0}h {separator}{span.Minutes:N0}m",
            { Minutes: > 0 } => $"{span.Minutes:N0}m {separator}{span.Seconds:N0}s",
            { Seconds: > 0 } => $"{span.Seconds:N0}s",
            _ => endText,
        };
    }
}
