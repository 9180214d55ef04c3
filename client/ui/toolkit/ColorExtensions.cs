using Scene;

namespace Client.Ui.Toolkit;

public static class ColorExtensions
{
    /// <summary>Red, green, blue and opacity in two digits each, as a text with colours in it wants them.</summary>
    public static string ToHex(this Color color) => color.ToString().TrimStart('#');

    public static Color ToTransparent(this Color color) => color.WithAlpha(0f);
}
