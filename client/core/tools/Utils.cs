using System.Globalization;

namespace Client.Core.Tools;

/// <summary>Texts for places and versions.</summary>
public static class Utils
{
    /// <summary>The two letters after a place; a place that does not exist is written out.</summary>
    public static string GetOrdinal(int place) => (place % 100, place % 10) switch
    {
        _ when place <= 0 => place.ToString(CultureInfo.InvariantCulture),
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    /// <summary>A version without dots ends in three digits of build number; before them stand three pairs.</summary>
    public static string ConvertApplicationVersionToDottedString(string version) =>
        version.Contains('.') ? version : $"{version[^9..^7]}.{version[^7..^5]}.{version[^5..^3]}";
}
