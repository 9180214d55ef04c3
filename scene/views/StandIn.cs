using System.Xml.Linq;
using Scene.Assets;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>
/// Takes the place of a view that is missing or broken: plain, but with every part that its behaviour needs, and those need in turn, so
/// that the game goes on and it can be seen what is wrong.
/// </summary>
internal static class StandIn
{
    private const string File = "stand-in";

    // With its rectangle, which most behaviours count on.
    private const string Panel = "panel";

    public static SceneObject Make(World world, SceneObject? parent, string name, Type? behaviour)
    {
        var column = new XElement(
            "column",
            new XAttribute("style", "stand-in"),
            new XElement("label", new XAttribute("text", name), new XAttribute("color", "coral")));
        if (behaviour is not null)
        {
            column.Add(PartsOf(behaviour));
        }

        var xml = new XElement("view", new XAttribute("name", name), column);
        var root = new ViewReader(AssetStore.Shared, File, withSamples: false).ReadRoot(xml, name);
        return ViewMaker.Make(root, world, parent, File, behaviour);
    }

    /// <summary>What a behaviour cannot do without. Several of its fields may stand for one element.</summary>
    private static IEnumerable<XElement> PartsOf(Type behaviour) => PartBinder.PartsOf(behaviour)
        .Where(part => !part.IsList)
        .GroupBy(part => part.Name)
        .Where(parts => parts.Any(part => !part.IsOptional))
        .Select(parts => Element(parts.Key, [.. parts.Select(part => Concrete(part.ItemType)).Distinct()]));

    private static Type Concrete(Type type) =>
        type.IsAbstract ? type.Assembly.GetTypes().First(other => other.IsSubclassOf(type) && !other.IsAbstract) : type;

    private static XElement Element(string name, List<Type> types)
    {
        var kind = types.Select(KindOf).FirstOrDefault(one => one != Panel) ?? Panel;
        var element = new XElement(kind, new XAttribute("name", name));
        if (kind is "button" or "toggle")
        {
            element.Add(new XAttribute("text", name));
        }

        foreach (var type in types)
        {
            if (type == typeof(ViewItem))
            {
                element.Add(new XAttribute("item", "true"));
            }
            else if (type.Assembly != typeof(StandIn).Assembly)
            {
                // The game's own kinds of controls, and its other behaviours. They may need parts in turn.
                element.Add(KindOf(type) == Panel ? new XElement(type.Name) : new XAttribute("control", type.Name), PartsOf(type));
            }
            else if (KindOf(type) == Panel && type != typeof(SceneObject) && type != typeof(RectTransform) && type != typeof(CanvasGroup))
            {
                element.Add(new XElement(type.Name));
            }
        }

        return element;
    }

    private static string KindOf(Type type) =>
        type.IsAssignableTo(typeof(Toggle)) ? "toggle"
        : type.IsAssignableTo(typeof(Button)) ? "button"
        : type.IsAssignableTo(typeof(Slider)) ? "slider"
        : type == typeof(InputField) ? "input"
        : type == typeof(Label) ? "label"
        : type == typeof(Image) ? "image"
        : type.IsAssignableTo(typeof(ScrollView)) ? "scroll"
        : type == typeof(FigureView) ? "figure"
        : Panel;
}
