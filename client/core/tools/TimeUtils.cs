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

    /// <summary>The two largest units of a duration.</summary>
    public static string FormatDurationToTickTime(TimeSpan span, string endText = "0s") => span switch
    {
        { Days: > 0 } => $"{span.Days:N0}d {span.Hours:N0}h",
        { Hours: > 0 } => $"{span.Hours:N0}h {span.Minutes:N0}m",
        { Minutes: > 0 } => $"{span.Minutes:N0}m {span.Seconds:N0}s",
        { Seconds: > 0 } => $"{span.Seconds:N0}s",
        _ => endText,
    };
}
