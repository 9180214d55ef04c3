using System.Xml.Linq;
using Scene.Assets;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>
/// Takes the place of a view that is missing or broken: plain, but with every part that its behaviour needs, so that the game goes on
/// and everybody sees what is wrong.
/// </summary>
internal static class StandIn
{
    private const string File = "stand-in";

    public static SceneObject Make(World world, SceneObject? parent, string name, Type? behaviour)
    {
        var column = new XElement(
            "column",
            new XAttribute("style", "stand-in"),
            new XElement("label", new XAttribute("text", name), new XAttribute("color", "coral")));
        foreach (var part in behaviour is null ? [] : PartBinder.PartsOf(behaviour))
        {
            if (!part.IsOptional && !part.IsList)
            {
                column.Add(Element(part.ItemType, part.Name));
            }
        }

        var xml = new XElement("view", new XAttribute("name", name), column);
        var root = new ViewReader(AssetStore.Shared, File, withSamples: false).ReadRoot(xml, name);
        return ViewMaker.Make(root, world, parent, File, behaviour);
    }

    private static XElement Element(Type type, string name)
    {
        var element = new XElement(KindOf(type), new XAttribute("name", name));
        if (type.IsAssignableTo(typeof(Button)))
        {
            element.Add(new XAttribute("text", name));
        }

        if ((type.IsAssignableTo(typeof(Selectable)) || type.IsAssignableTo(typeof(ScrollView))) && type.Assembly != typeof(Selectable).Assembly)
        {
            element.Add(new XAttribute("control", type.Name));
        }
        else if (type == typeof(ViewItem))
        {
            element.Add(new XAttribute("item", "true"));
        }
        else if (element.Name == "object" && type != typeof(SceneObject))
        {
            element.Add(new XElement(type.Name));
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
        : type == typeof(RectTransform) || type == typeof(CanvasGroup) || type == typeof(ViewItem) ? "row"
        : "object";
}
