using System.Xml.Linq;
using Scene;
using Scene.Assets;
using Scene.Layout;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Sixaside.Samples;

/// <summary>What players see around a view.</summary>
internal enum ViewPlace
{
    /// <summary>It shows nothing by itself.</summary>
    Nowhere,

    /// <summary>It fills the screen.</summary>
    Alone,
    FirstScreen,
    Match,
}

/// <summary>Finds out where views are seen, so that the gallery shows a card on its own screen.</summary>
internal sealed class ViewPlaces
{
    private static readonly string[] OfMatch = ["match/", "effects/"];

    private readonly IReadOnlyList<string> _views = AssetStore.Shared.Names<ViewTemplate>();
    private readonly Dictionary<string, Part[]> _parts;

    public ViewPlaces() => _parts = _views.ToDictionary(view => view, ReadParts);

    /// <summary>Those that no other one shows already.</summary>
    public IEnumerable<string> Whole => _views.Where(view =>
        !_parts.Any(other => other.Key != view && Array.Exists(other.Value, part => part.View == view && !part.IsVariant)));

    public static ViewPlace Find(string view)
    {
        var world = new World();
        world.Views.ShowsSamples = true;
        world.Views.Create(view);
        world.Step();
        world.Step();
        var seen = world.Screen.Items.Where(item => item.Graphic is not TouchArea && item.Alpha * item.Graphic.Color.A > 0f).ToList();
        var hasThings = world.All<Prop>().Count + world.All<Figure>().Count + world.All<Effect>().Count + world.All<GroundMark>().Count > 0;
        return seen.Count == 0 && !hasThings ? ViewPlace.Nowhere
            : world.All<Camera>().Count > 0 || seen.Exists(item => Hides(item, world.Screen)) ? ViewPlace.Alone
            : Array.Exists(OfMatch, folder => view.StartsWith(folder, StringComparison.Ordinal)) ? ViewPlace.Match
            : ViewPlace.FirstScreen;
    }

    /// <summary>Whether a view is called like that, with or without its folder, or holds one that is.</summary>
    public bool Shows(string view, string name) => IsCalled(view, name) || _parts[view].Any(part => Shows(part.View, name));

    private static bool IsCalled(string view, string name) => view == name || view.EndsWith('/' + name);

    private static bool Hides(in DrawItem item, Screen screen)
    {
        var isOpaque = item.Graphic switch
        {
            RawTexture => true,
            Shape shape => shape.Fill.Top.A * shape.Fill.Bottom.A * shape.Color.A > 0.99f,
            _ => false,
        };
        return isOpaque && item.Alpha > 0.99f && item.PixelSize.X >= screen.Size.X && item.PixelSize.Y >= screen.Size.Y;
    }

    /// <summary>A page of the gallery that changes what it shows does not replace the view as it is drawn.</summary>
    private static bool IsVariant(string view, XElement use) => view.StartsWith("gallery/", StringComparison.Ordinal)
        && (use.Attribute("state") is not null || use.Elements(nameof(Sample)).Any());

    private Part[] ReadParts(string view)
    {
        var file = Path.Combine(AssetStore.Shared.Root, ViewTemplate.Folder, view + ViewTemplate.Extension);
        var parts = XDocument.Load(file).Descendants("use").SelectMany(use =>
            _views.Where(other => IsCalled(other, (string)use.Attribute("view")!)).Select(other => new Part(other, IsVariant(view, use))));
        return [.. parts.Distinct()];
    }

    private sealed record Part(string View, bool IsVariant);
}
