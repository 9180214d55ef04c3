namespace Client.Core.Tools;

/// <summary>How durations are shown.</summary>
public static class TimeUtils
{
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
