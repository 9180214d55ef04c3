using System.Globalization;

namespace Client.Core.Tools;

public static class StringExtensions
{
    public static string Format(this string text, params object?[] arguments) =>
        string.Format(CultureInfo.InvariantCulture, text, arguments);

    public static string RichText(this string text, string tag, string value) => $"<{tag}={value}>{text}</{tag}>";
}
