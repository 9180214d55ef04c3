/*
 * Parse walks the text once and gives each letter the innermost size and colour open at that
 * point, held on two stacks that ReadTag pushes and pops. What ReadTag refuses stays in the text
 * letter by letter.
 */
using System.Globalization;

namespace Scene.Text;

/// <summary>A letter with what the tags around it say.</summary>
internal readonly record struct StyledLetter(int Codepoint, float? Size, Color? Color);

/// <summary>Reads "&lt;color=#RRGGBB&gt;", "&lt;size=40&gt;" and "&lt;br&gt;". All else is text, since players may type it.</summary>
internal static class RichText
{
    public static List<StyledLetter> Parse(string text, bool isRich, bool isUpper)
    {
        var letters = new List<StyledLetter>(text.Length);
        var sizes = new Stack<float>();
        var colors = new Stack<Color>();
        for (var i = 0; i < text.Length;)
        {
            // Without a closing bracket the search gives -1 and the '<' is kept as a letter.
            // ReadTag comes last because it changes the stacks.
            if (isRich
                && text[i] == '<'
                && text.IndexOf('>', i) is var end and > 0
                && ReadTag(text.AsSpan(i + 1, end - i - 1), letters, sizes, colors))
            {
                i = end + 1;
                continue;
            }

            // A surrogate pair is one letter but two chars, so the index moves on by 2.
            var codepoint = char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i];
            i += codepoint > char.MaxValue ? 2 : 1;
            // Dropped so that "\r\n" makes one line break.
            if (codepoint != '\r')
            {
                codepoint = isUpper && codepoint <= char.MaxValue ? char.ToUpperInvariant((char)codepoint) : codepoint;
                letters.Add(new StyledLetter(codepoint, sizes.Count > 0 ? sizes.Peek() : null, colors.Count > 0 ? colors.Peek() : null));
            }
        }

        return letters;
    }

    /// <summary>
    /// Returns true only for a tag it has carried out; on false the letters and stacks are
    /// unchanged.
    /// </summary>
    private static bool ReadTag(ReadOnlySpan<char> tag, List<StyledLetter> letters, Stack<float> sizes, Stack<Color> colors)
    {
        if (tag is "br" or "br/")
        {
            letters.Add(new StyledLetter('\n', null, null));
            return true;
        }

        if (tag is "/color")
        {
            // With nothing open this is false, so a stray closing tag is shown. Sizes and colours
            // have separate stacks and may overlap.
            return colors.TryPop(out _);
        }

        if (tag is "/size")
        {
            return sizes.TryPop(out _);
        }

        if (tag.StartsWith("color=") && Color.TryParse(tag["color=".Length..].Trim('"').ToString(), out var color))
        {
            colors.Push(color);
            return true;
        }

        // The invariant culture reads "12.5" alike on every machine.
        if (tag.StartsWith("size=") && float.TryParse(tag["size=".Length..].Trim('"'), CultureInfo.InvariantCulture, out var size))
        {
            sizes.Push(size);
            return true;
        }

        return false;
    }
}
