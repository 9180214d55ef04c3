using System.Xml.Linq;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>Reads the states of an element, once everything below it has been read: they name parts of it.</summary>
internal sealed class StateReader(Theme theme, string file)
{
    public void Read(ContentElement owner, ViewNode node, XElement[] states, string? first)
    {
        var read = states.SelectMany(xml => ReadState(new ContentElement(file, xml), node)).ToArray();
        var names = Array.ConvertAll(read, state => state.Name);
        if (names.Distinct().Count() < names.Length)
        {
            throw owner.Fail($"'{node.Name}' has a state twice; there are {string.Join(", ", names)}.");
        }

        if (first is not null && !names.Contains(first))
        {
            throw owner.Fail($"'{node.Name}' has no state '{first}'; there are {string.Join(", ", names)}.");
        }

        node.Add<States>();
        node.Finish(made =>
        {
            var looks = made[node].GetComponent<States>()!;
            looks.ReportWith(owner.Fail);
            var changes = read.Select(state => state.Settings.Where(setting => made.ContainsKey(setting.Node)).ToArray()).ToArray();

            // What a state does not mention is as in the file again.
            var touched = changes.SelectMany(settings => settings)
                .DistinctBy(setting => (setting.Node, setting.Trait))
                .Select(setting =>
                    setting with { Value = setting.Trait == Trait.IsActive ? false : setting.Trait.Read(made[setting.Node]) })
                .ToArray();
            for (var i = 0; i < read.Length; i++)
            {
                looks.Describe(read[i].Name, [.. touched.Select(untouched =>
                {
                    var setting = changes[i].FirstOrDefault(own => own.Node == untouched.Node && own.Trait == untouched.Trait) ?? untouched;
                    return new States.Change(setting.Trait, made[setting.Node], setting.Value);
                })]);
            }

            looks.Show(first ?? read[0].Name);
        });
    }

    /// <summary>Several states may look the same: then one element carries all their names.</summary>
    private IEnumerable<State> ReadState(ContentElement element, ViewNode node)
    {
        var names = element.Need("name").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var settings = new List<Setting>();
        foreach (var part in element.Text("shows")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            settings.AddRange(PartsOf(node, part, element).Select(shown => new Setting(shown, Trait.IsActive, Value: true)));
        }

        settings.AddRange(ReadTraits(element, node));
        element.Close();
        foreach (var set in element.Children)
        {
            if (set.Name != "set")
            {
                throw set.Fail($"A state holds <set part=\"…\"/>, no <{set.Name}>.");
            }

            foreach (var part in PartsOf(node, set.Need("part"), set))
            {
                settings.AddRange(ReadTraits(set, part));
                if (set.Text("state") is { } state)
                {
                    settings.Add(new Setting(Holder<States>(set, part), Trait.State, state));
                }
            }

            set.Close();
        }

        return names.Select(name => new State(name, settings));
    }

    private static ViewNode[] PartsOf(ViewNode node, string name, ContentElement element)
    {
        var found = Named(node, name, isDeep: false).ToArray();
        found = found.Length > 0 ? found : [.. Named(node, name, isDeep: true)];
        return found.Length > 0 ? found : throw element.Fail($"'{node.Name}' has no part '{name}'.");
    }

    /// <summary>
    /// All parts of a name. What lies in a part with states of its own is rather that part's affair, so it is looked for there last.
    /// </summary>
    private static IEnumerable<ViewNode> Named(ViewNode node, string name, bool isDeep)
    {
        foreach (var child in node.Children.Where(child => !child.IsItem))
        {
            if (child.IsPart && child.Name == name)
            {
                yield return child;
            }

            foreach (var inner in !isDeep && child.Components.Contains(typeof(States)) ? [] : Named(child, name, isDeep))
            {
                yield return inner;
            }
        }
    }

    /// <summary>What an element says about the look of a whole button, of one shape, or of the one label or picture in an object.</summary>
    private IEnumerable<Setting> ReadTraits(ContentElement element, ViewNode node)
    {
        var (fill, color) = (theme.ReadPaint(element, "fill"), theme.ReadColor(element, "color"));
        var isButton = node.Components.Contains(typeof(ButtonFace));
        var isControl = node.Components.Exists(type => type.IsAssignableTo(typeof(Selectable)));
        Setting?[] settings =
        [
            Set<ButtonFace>(Trait.Look, theme.ReadLook(element, "look")),
            isButton ? Set<ButtonFace>(Trait.Face, fill) : Set<Shape>(Trait.Fill, fill),
            isButton ? Set<ButtonFace>(Trait.FaceText, color)
                : node.Components.Contains(typeof(Image)) ? Set<Image>(Trait.Color, color)
                : Set<Label>(Trait.Color, color),
            Set<Label>(Trait.Text, element.Text("text")),
            Set<Image>(Trait.Sprite, element.Text("sprite")),
            element.Number("alpha") is { } alpha ? new Setting(node, Trait.Alpha, alpha) : null,
            element.Text("interactable") is not null
                ? new Setting(node, isControl ? Trait.IsInteractable : Trait.IsGroupInteractable, element.Flag("interactable"))
                : null,
        ];
        return settings.OfType<Setting>();

        Setting? Set<T>(Trait trait, object? value)
            where T : Component => value is null ? null : new Setting(Holder<T>(element, node), trait, value);
    }

    private static ViewNode Holder<T>(ContentElement element, ViewNode node) => node.Holders(typeof(T)) switch
    {
        [var only] => only,
        [] => throw element.Fail($"'{node.Name}' has no {typeof(T).Name} for that."),
        _ => throw element.Fail($"'{node.Name}' holds several of {typeof(T).Name}: name the part that is meant."),
    };

    private sealed record State(string Name, IReadOnlyList<Setting> Settings);

    private sealed record Setting(ViewNode Node, Trait Trait, object? Value);
}
