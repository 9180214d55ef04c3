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

    /// <summary>How long it is until then, to the minute or, within the last hour, to the second.</summary>
    /// <param name="target">A moment as ISO 8601 writes it. The very first one stands for none.</param>
    /// <param name="time">The clock.</param>
    public static string GetTimeLeftToTarget(string target, TimeProvider time) =>
        GetTimeLeftToTarget(DateTime.Parse(target, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind), time);

    /// <inheritdoc cref="GetTimeLeftToTarget(string, TimeProvider)"/>
    public static string GetTimeLeftToTarget(DateTime target, TimeProvider time)
    {
        if (target == DateTime.MinValue)
        {
            return string.Empty;
        }

        // A moment with an offset is read as one of this machine's zone.
        var left = (target.Kind == DateTimeKind.Local ? target.ToUniversalTime() : target) - time.GetUtcNow().UtcDateTime;
        return left switch
        {
            _ when left <= TimeSpan.Zero => "times up",
            { Days: > 0 } => $"{left.Days}d:{left.Hours}h:{left.Minutes}m",
            { Hours: > 0 } => $"{left.Hours}h:{left.Minutes}m",
            { Minutes: > 0 } => $"{left.Minutes}m:{left.Seconds}s",
            _ => $"{left.Seconds}s",
        };
    }

    /// <summary>The two largest units of a duration.</summary>
    /// <param name="span">The duration.</param>
    /// <param name="endText">What stands there when nothing is left.</param>
    /// <param name="hasColumnSeparator">Whether a colon stands between the two.</param>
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
