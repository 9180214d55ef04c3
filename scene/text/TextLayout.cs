using System.Numerics;

namespace Scene.Text;

/// <summary>A letter in its place.</summary>
/// <param name="Codepoint">Which letter.</param>
/// <param name="Origin">Where its baseline starts: units from the upper left corner of the text, with y downwards.</param>
/// <param name="Size">Units in the font's em square.</param>
/// <param name="Color">Its own colour, where a tag gives one.</param>
public readonly record struct PlacedLetter(int Codepoint, Vector2 Origin, float Size, Color? Color);

/// <summary>How a text is to be set.</summary>
public readonly record struct TextSetting(
    Typeface Typeface,
    float Size,
    bool IsRich = true,
    bool HasFixedDigits = false,
    float AlignX = 0f,
    bool Wraps = false,
    int MaxLines = 0);

/// <summary>Sets text: where each letter stands, and how large it all is.</summary>
public sealed class TextLayout
{
    private const int Ellipsis = '…';

    // Widths are sums of floats: a text must fit into the box that was made for it.
    private const float Tolerance = 0.01f;

    private readonly TextSetting _setting;
    private readonly List<PlacedLetter> _letters = [];
    private bool _breaksWord;

    private TextLayout(TextSetting setting) => _setting = setting;

    public IReadOnlyList<PlacedLetter> Letters => _letters;

    public Vector2 Size { get; private set; }

    public int LineCount { get; private set; }

    /// <summary>Whether something had to be left out.</summary>
    public bool IsCut { get; private set; }

    /// <summary>The em size that was used; smaller than asked for when the text was too long.</summary>
    public float FontSize => _setting.Size;

    public static TextLayout Set(string text, TextSetting setting, float width = float.PositiveInfinity)
    {
        var layout = new TextLayout(setting);
        layout.Place(layout.Break(RichText.Parse(text, setting.IsRich, setting.Typeface.IsUpper), width));
        return layout;
    }

    /// <summary>As many lines as the width asks for, but all about equally long: no word is left alone in the last one.</summary>
    public static TextLayout Balance(string text, TextSetting setting, float width)
    {
        var layout = Set(text, setting, width);
        while (layout.LineCount > 1 && Set(text, setting, layout.Size.X - 1f) is var next
            && (next.LineCount, next.IsCut, next._breaksWord) == (layout.LineCount, layout.IsCut, false))
        {
            layout = next;
        }

        return layout;
    }

    /// <summary>The house rule for what is too long: one size down, then two lines, then an ellipsis.</summary>
    public static TextLayout Fit(string text, TextSetting setting, Vector2 room)
    {
        var one = setting with { Wraps = false, MaxLines = 1 };
        var layout = Set(text, one);
        if (layout.Size.X <= room.X + Tolerance)
        {
            return layout;
        }

        var smaller = one with { Size = setting.Typeface.SizeBelow(setting.Size) };
        layout = Set(text, smaller);
        if (layout.Size.X <= room.X + Tolerance)
        {
            return layout;
        }

        var lines = 2f * smaller.Size * setting.Typeface.LineHeight <= room.Y + Tolerance ? 2 : 1;
        layout = Set(text, smaller with { Wraps = true, MaxLines = lines }, room.X);

        // A name in two halves reads worse than a small one.
        return layout._breaksWord && smaller.Size < setting.Size ? Fit(text, smaller, room) : layout;
    }

    private float SizeOf(StyledLetter letter) => letter.Size ?? _setting.Size;

    private bool IsFixedDigit(StyledLetter letter) => _setting.HasFixedDigits && letter.Codepoint is >= '0' and <= '9';

    private float Advance(StyledLetter letter)
    {
        var face = _setting.Typeface.Face;
        var size = SizeOf(letter);
        var width = IsFixedDigit(letter) ? face.WidestDigit : face.Advance(letter.Codepoint);
        return (width * size) + _setting.Typeface.Spacing(size);
    }

    private float Kerning(StyledLetter left, StyledLetter right) =>
        IsFixedDigit(left)
            ? 0f
            : _setting.Typeface.Face.Kerning(left.Codepoint, right.Codepoint) * SizeOf(left);

    private float Width(IReadOnlyList<StyledLetter> line)
    {
        var width = 0f;
        for (var i = 0; i < line.Count; i++)
        {
            width += Advance(line[i]) + (i + 1 < line.Count ? Kerning(line[i], line[i + 1]) : 0f);
        }

        // The air behind the last letter would push centred text to the left.
        return line.Count == 0 ? 0f : width - _setting.Typeface.Spacing(SizeOf(line[^1]));
    }

    private List<List<StyledLetter>> Break(List<StyledLetter> letters, float width)
    {
        var lines = new List<List<StyledLetter>> { new() };
        var lastSpace = -1;
        foreach (var letter in letters)
        {
            var line = lines[^1];
            if (letter.Codepoint == '\n')
            {
                lines.Add([]);
                lastSpace = -1;
                continue;
            }

            line.Add(letter);
            if (letter.Codepoint == ' ' && line.Count > 1)
            {
                lastSpace = line.Count - 1;
            }
            else if (_setting.Wraps && line.Count > 1 && Width(line) > width + Tolerance)
            {
                // A word that is longer than the line is broken where the line ends.
                _breaksWord |= lastSpace < 0;
                var cut = lastSpace >= 0 ? lastSpace : line.Count - 1;
                var rest = line.Skip(lastSpace >= 0 ? cut + 1 : cut).ToList();
                line.RemoveRange(cut, line.Count - cut);
                lines.Add(rest);
                lastSpace = -1;
            }
        }

        if (_setting.MaxLines > 0 && lines.Count > _setting.MaxLines)
        {
            IsCut = true;
            lines.RemoveRange(_setting.MaxLines, lines.Count - _setting.MaxLines);
            var last = lines[^1];
            var style = last.Count > 0 ? last[^1] : default;
            last.Add(style with { Codepoint = Ellipsis });
            while (last.Count > 1 && Width(last) > width + Tolerance)
            {
                last.RemoveAt(last.Count - 2);
            }
        }

        return lines;
    }

    private void Place(List<List<StyledLetter>> lines)
    {
        var widths = lines.ConvertAll(Width);
        var widest = widths.Max();
        var face = _setting.Typeface.Face;
        var top = 0f;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var size = line.Count == 0 ? _setting.Size : line.Max(SizeOf);
            var height = size * _setting.Typeface.LineHeight;

            // Capitals and digits stand in the middle of their line: that is what the eye measures in a button.
            var baseline = top + ((height + (face.CapHeight * size)) / 2f);
            var x = (widest - widths[i]) * _setting.AlignX;
            for (var k = 0; k < line.Count; k++)
            {
                var letter = line[k];
                var advance = Advance(letter);
                var inset = IsFixedDigit(letter)
                    ? (face.WidestDigit - face.Advance(letter.Codepoint)) * SizeOf(letter) / 2f
                    : 0f;
                _letters.Add(new PlacedLetter(letter.Codepoint, new Vector2(x + inset, baseline), SizeOf(letter), letter.Color));
                x += advance + (k + 1 < line.Count ? Kerning(letter, line[k + 1]) : 0f);
            }

            top += height;
        }

        LineCount = lines.Count;
        Size = new Vector2(widest, top);
    }
}
