using System.Globalization;
using System.IO.Compression;
using System.Text;
using Client.Platform;

namespace Client.Core.Tools;

/// <summary>Texts for numbers, names and versions, and the few things that are done with files.</summary>
public static class Utils
{
    private const string NumberSuffixes = "thstndrd";

    /// <summary>Whether fingers play, and no mouse or gamepad.</summary>
    public static bool IsTouchSupported => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>The two letters after a place; a place that does not exist is written out.</summary>
    public static string GetOrdinal(int place) => place <= 0 ? place.ToString(CultureInfo.InvariantCulture) : GetNumberSuffix(place);

    /// <summary>The same for any number.</summary>
    public static string GetNumberSuffix(int number)
    {
        var ending = Math.Abs(number % 100);
        var digit = ending % 10;
        return digit > 3 || ending is >= 11 and <= 13 ? "th" : NumberSuffixes.Substring(digit * 2, 2);
    }

    public static string ToShortenedThousandsString(int value) => value < 10000 ? $"{value}" : $"{value / 1000}K";

    /// <summary>Each capital with the letter after it: "JohnSmith" becomes "JOSM".</summary>
    public static string ConvertToShortenedNickname(string nickname)
    {
        var result = new StringBuilder();
        for (var i = 0; i < nickname.Length; i++)
        {
            if (char.IsUpper(nickname[i]))
            {
                result.Append(nickname.AsSpan(i, Math.Min(2, nickname.Length - i)));
            }
        }

        return result.ToString().ToUpperInvariant();
    }

    /// <summary>A version without dots ends in three digits of build number; before them stand three pairs.</summary>
    public static string ConvertApplicationVersionToDottedString(string version) =>
        version.Contains('.') ? version : $"{version[^9..^7]}.{version[^7..^5]}.{version[^5..^3]}";

    public static string ConvertDottedStringToApplicationVersion(string version, string build)
    {
        var padded = version.IndexOf('.') is 0 or 1 || version.Length <= 1 ? "0" + version : version;
        return $"000{padded.Replace(".", string.Empty)}{int.Parse(build, CultureInfo.InvariantCulture) % 1000:000}";
    }

    /// <summary>Whole seconds since 1970.</summary>
    public static long GetCurrentTime(TimeProvider time) => time.GetUtcNow().ToUnixTimeSeconds();

    public static string GetTrueObjectName(string name) => name.Replace("(Clone)", string.Empty);

    public static void QuitGame(GameHost host) => host.Quit();

    public static void EnsureDirectoryExists(string path) => Directory.CreateDirectory(path);

    /// <summary>Writes a text to a file, in place of an older one, and shows it to the player.</summary>
    public static void ExportAndShareJson(GameHost host, string json, string directory, string fileName, bool share = true)
    {
        EnsureDirectoryExists(directory);
        var path = Path.Combine(directory, fileName);
        File.WriteAllText(path, json);
        if (share)
        {
            host.ShareFile(path);
        }
    }

    /// <summary>Packs every file below the directory under its path in it, in place of an older archive.</summary>
    public static void ZipDirectory(string directory, string zipPath)
    {
        using var archive = File.Create(zipPath);
        ZipFile.CreateFromDirectory(directory, archive);
    }
}
