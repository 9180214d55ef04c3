/*
 * Turns names from the data into spaced words for log text: Humanize splits at dashes,
 * ToNiceDisplay at underscores and inner capitals.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Bots;

/// <summary>Names of the data made readable for logs.</summary>
public static partial class StringExtensions
{
    /// <summary>"pass-grounded-intent" becomes "Pass Grounded Intent".</summary>
    public static string Humanize(this string? dashCaseString) => string.IsNullOrWhiteSpace(dashCaseString)
        ? string.Empty
        : string.Join(' ', dashCaseString.Split('-').Select(word => string.IsNullOrWhiteSpace(word)
            ? word
            : char.ToUpperInvariant(word[0]) + word[1..].ToLowerInvariant()));

    /// <summary>"moveTo_ring" becomes "move To Ring".</summary>
    public static string ToNiceDisplay(this string s)
    {
        var text = new StringBuilder(s.Length);
        for (var i = 0; i < s.Length; i++)
        {
            // Drops an underscore and raises the character after it, which ++i consumes; a
            // trailing underscore has none and stays.
            text.Append(s[i] == '_' && i + 1 < s.Length ? char.ToUpperInvariant(s[++i]) : s[i]);
        }

        return InnerCapital().Replace(text.ToString(), " $1");
    }

    /// <summary>
    /// \B leaves a capital at the start alone; each capital in a run gets its own space, so
    /// "moveAB" gives "move A B".
    /// </summary>
    [GeneratedRegex(@"(\B[A-Z])", RegexOptions.CultureInvariant)]
    private static partial Regex InnerCapital();
}
