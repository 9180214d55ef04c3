using System.Globalization;
using System.Xml.Linq;
using Scene.Assets;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>
/// How the game looks, in one file: colours, the paints of buttons, named styles (attributes that an element gets unless it says
/// otherwise), the same for all elements of a kind, and parts (elements made of others).
/// </summary>
public sealed class Theme : IAsset<Theme>
{
    private readonly Dictionary<string, Color> _colors = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Look> _looks = new(StringComparer.Ordinal);
    private readonly Dictionary<string, XElement> _styles = new(StringComparer.Ordinal);
    private readonly Dictionary<string, XElement> _elements = new(StringComparer.Ordinal);
    private readonly Dictionary<string, XElement> _parts = new(StringComparer.Ordinal);

    private Theme()
    {
    }

    public static string Folder => "theme";

    public static string Extension => ".xml";

    /// <summary>The game's own.</summary>
    public static Theme Shared => AssetStore.Shared.Need<Theme>("theme");

    public static Theme Read(AssetFile file)
    {
        var theme = new Theme();
        var xml = ContentElement.ParseXml(file.ShortPath, file.ReadText());
        foreach (var child in xml.Elements())
        {
            var element = new ContentElement(file.ShortPath, child);
            switch (child.Name.LocalName)
            {
                case "color":
                    theme._colors[element.Need("name")] =
                        theme.ReadColor(element, "value") ?? throw element.Fail("A colour needs a 'value'.");
                    element.Close();
                    break;
                case "look":
                    theme._looks[element.Need("name")] = new Look(
                        theme.ReadPaint(element, "face") ?? throw element.Fail("A look needs a 'face'."),
                        theme.ReadColor(element, "lip") ?? Scene.Color.Clear,
                        theme.ReadColor(element, "text") ?? Scene.Color.White,
                        theme.ReadColor(element, "outline"));
                    element.Close();
                    break;
                case "style":
                    theme.Add(theme._styles, element, child);
                    break;
                case "element":
                    theme.Add(theme._elements, element, child);
                    break;
                case "part":
                    theme.Add(theme._parts, element, child);
                    break;
                default:
                    throw element.Fail($"A theme has no <{child.Name.LocalName}>.");
            }
        }

        return theme;
    }

    public Color Color(string name) =>
        _colors.TryGetValue(name, out var color) ? color : throw new ContentException("theme", 0, $"there is no colour '{name}'.");

    public Look Look(string name) =>
        _looks.TryGetValue(name, out var look) ? look : throw new ContentException("theme", 0, $"there is no look '{name}'.");

    internal XElement? Style(string name) => _styles.GetValueOrDefault(name);

    /// <summary>What all elements of a kind have in common.</summary>
    internal XElement? Element(string kind) => _elements.GetValueOrDefault(kind);

    internal XElement? Part(string name) => _parts.GetValueOrDefault(name);

    /// <summary>A colour by its name or its digits, with an opacity if wanted: "ink", "#FF0000", "ink 72%".</summary>
    internal Color? ReadColor(ContentElement element, string attribute)
    {
        var colors = ReadColors(element, attribute);
        return colors.Count > 1 ? throw element.Fail($"'{attribute}' takes one colour.") : colors.Count == 0 ? null : colors[0];
    }

    /// <summary>One colour, or two from top to bottom.</summary>
    internal Paint? ReadPaint(ContentElement element, string attribute)
    {
        var colors = ReadColors(element, attribute);
        return colors.Count switch
        {
            0 => null,
            1 => new Paint(colors[0]),
            2 => new Paint(colors[0], colors[1]),
            _ => throw element.Fail($"'{attribute}' takes one colour, or two from top to bottom."),
        };
    }

    internal Look? ReadLook(ContentElement element, string attribute) => element.Text(attribute) is not { } name ? null
        : _looks.TryGetValue(name, out var look) ? look
        : throw element.Fail($"There is no look '{name}'.");

    private List<Color> ReadColors(ContentElement element, string attribute)
    {
        var colors = new List<Color>();
        foreach (var word in element.Text(attribute)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            if (word.EndsWith('%')
                && colors.Count > 0
                && float.TryParse(word.AsSpan(0, word.Length - 1), CultureInfo.InvariantCulture, out var percent))
            {
                colors[^1] = colors[^1].WithAlpha(percent / 100f);
            }
            else if (_colors.TryGetValue(word, out var color) || (word[0] == '#' && Scene.Color.TryParse(word, out color)))
            {
                colors.Add(color);
            }
            else
            {
                throw element.Fail($"'{attribute}' has '{word}', which is no colour of the theme.");
            }
        }

        return colors;
    }

    private void Add(Dictionary<string, XElement> to, ContentElement element, XElement xml)
    {
        if (!to.TryAdd(element.Need("name"), xml))
        {
            throw element.Fail($"'{element.Need("name")}' is there twice.");
        }
    }
}
