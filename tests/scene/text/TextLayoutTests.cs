using System.Numerics;
using Scene;
using Scene.Text;

namespace Tests.Scene.Text;

public sealed class TextLayoutTests
{
    [Fact]
    public void Tags_colour_and_break_and_everything_else_is_text()
    {
        var layout = TextLayout.Set("a<color=#FF0000>b</color><br>1 < 2 <b>", new TextSetting(Typeface.Text, 20f));

        Assert.Equal(2, layout.LineCount);
        Assert.Equal("ab1 < 2 <b>", string.Concat(layout.Letters.Select(letter => (char)letter.Codepoint)));
        Assert.Equal(Color.Parse("#FF0000"), layout.Letters[1].Color);
        Assert.Null(layout.Letters[2].Color);
    }

    [Fact]
    public void Capitals_leave_tags_alone()
    {
        var layout = TextLayout.Set("go <color=#ff0000>on</color> <b>", new TextSetting(Typeface.Display, 20f));
        Assert.Equal("GO ON <B>", string.Concat(layout.Letters.Select(letter => (char)letter.Codepoint)));
    }

    [Fact]
    public void Too_long_means_one_size_down_then_two_lines_then_an_ellipsis()
    {
        var setting = new TextSetting(Typeface.Display, 40f);
        var width = TextLayout.Set("Hotshot cup", setting).Size.X;

        Assert.Equal(40f, TextLayout.Fit("Hotshot cup", setting, new Vector2(width, 80f)).FontSize);
        Assert.Equal(32f, TextLayout.Fit("Hotshot cup", setting, new Vector2(width * 0.9f, 80f)).FontSize);
        var two = TextLayout.Fit("Hotshot cup", setting, new Vector2(width * 0.6f, 80f));
        Assert.Equal((32f, 2, false), (two.FontSize, two.LineCount, two.IsCut));
        var cut = TextLayout.Fit("Hotshot cup", setting, new Vector2(width * 0.6f, 40f));
        Assert.Equal((32f, 1, true), (cut.FontSize, cut.LineCount, cut.IsCut));
        Assert.True(cut.Size.X <= width * 0.6f);

        // No word is broken that fits into a line when it is smaller.
        var name = TextLayout.Fit("Windflower", setting, new Vector2(TextLayout.Set("Windflower", setting).Size.X * 0.72f, 80f));
        Assert.Equal((28f, 1), (name.FontSize, name.LineCount));
        Assert.Equal("WINDFLOWER", string.Concat(TextLayout.Fit(" Windflower", setting, new Vector2(name.Size.X, 40f)).Letters
            .Select(letter => (char)letter.Codepoint)).Trim());
    }

    [Theory]
    [InlineData("I have six arms. You see two.", 0.9f, 2, "You see two.")]
    [InlineData("One two three four five six", 0.4f, 3, "five six")]
    [InlineData("Hello", 0.9f, 2, "o")] // A word that is longer than its line is broken where the line ends.
    public void Balanced_lines_leave_no_word_alone(string text, float share, int lines, string last)
    {
        var setting = new TextSetting(Typeface.Text, 20f, Wraps: true);
        var layout = TextLayout.Balance(text, setting, TextLayout.Set(text, setting).Size.X * share);

        var lowest = layout.Letters.Max(letter => letter.Origin.Y);
        Assert.Equal(lines, layout.LineCount);
        var inLastLine = layout.Letters.Where(letter => letter.Origin.Y == lowest);
        Assert.Equal(last, string.Concat(inLastLine.Select(letter => (char)letter.Codepoint)));
    }

    [Fact]
    public void Counting_numbers_keep_their_width_and_pairs_of_letters_close_up()
    {
        var fixedDigits = new TextSetting(Typeface.Display, 28f, HasFixedDigits: true);
        Assert.Equal(TextLayout.Set("1:11", fixedDigits).Size.X, TextLayout.Set("0:48", fixedDigits).Size.X, 3);

        var face = Typeface.Text.Face;
        Assert.True(face.Kerning('A', 'V') < 0f);
        Assert.Equal(0f, face.Kerning('H', 'H'));
    }
}
