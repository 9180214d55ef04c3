/*
 * Formats, strips and renames text through extension methods. The two naming helpers treat
 * capitals differently: ToSnakeCase splits before every later capital, while ToNiceDisplay keeps a
 * run of capitals together by means of two patterns.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Client.Core.Tools;

public static partial class StringExtensions
{
    /// <summary>
    /// The invariant culture keeps the decimal point the same whatever language the machine uses.
    /// </summary>
    public static string Format(this string text, params object?[] arguments) =>
        string.Format(CultureInfo.InvariantCulture, text, arguments);

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);

    public static string RemoveWhitespace(this string text) => string.Concat(text.Where(character => !char.IsWhiteSpace(character)));

    /// <summary>"MatchEnd" becomes "match_end"; each capital is a word of its own.</summary>
    public static string? ToSnakeCase(this string? text)
    {
        // Null, empty and one-letter texts come back unchanged, so "A" keeps its capital.
        if (text is not { Length: > 1 })
        {
            return text;
        }

        // The first letter stays outside the loop so that no underscore leads: "UserID" becomes
        // "user_i_d".
        var result = new StringBuilder().Append(char.ToLowerInvariant(text[0]));
        foreach (var character in text.AsSpan(1))
        {
            if (char.IsUpper(character))
            {
                result.Append('_');
            }

            result.Append(char.ToLowerInvariant(character));
        }

        return result.ToString();
    }

    public static string RichText(this string text, string tag, string value) => $"<{tag}={value}>{text}</{tag}>";

    /// <summary>Puts spaces between the words of a name in code.</summary>
    public static string ToNiceDisplay(this string text) => WordEnd().Replace(WordStart().Replace(text, "$1 $2"), "$1 $2");

    /// <summary>
    /// Parts a run of capitals from the word after it: "HTMLPage" becomes "HTML Page". It needs two
    /// characters that are not lowercase before a lowercase one, so "MatchEnd" passes through
    /// untouched.
    /// </summary>
    [GeneratedRegex(@"(\P{Ll})(\P{Ll}\p{Ll})")]
    private static partial Regex WordStart();

    /// <summary>
    /// Runs second and parts a lowercase letter from what follows it, be it a capital or a digit:
    /// "MatchEnd" becomes "Match End".
    /// </summary>
    [GeneratedRegex(@"(\p{Ll})(\P{Ll})")]
    private static partial Regex WordEnd();
}
