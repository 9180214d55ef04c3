using System.Xml.Linq;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>Reads the states of an element, once everything below it has been read: they name parts of it.</summary>
internal sealed class StateReader(Theme theme, string file)
{
    public void Read(ContentElement owner, ViewNode node, XElement[] states)
    {
        var first = owner.Text("state");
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
                .Select(setting => setting with { Value = setting.Trait == Trait.IsActive ? false : setting.Trait.Read(made[setting.Node]) })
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

        ReadTraits(element, node, settings);
        element.Close();
        foreach (var set in element.Children)
        {
            if (set.Name != "set")
            {
                throw set.Fail($"A state holds <set part=\"…\"/>, no <{set.Name}>.");
            }

            foreach (var part in PartsOf(node, set.Need("part"), set))
            {
                ReadTraits(set, part, settings);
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

    private void ReadTraits(ContentElement element, ViewNode node, List<Setting> settings)
    {
        var isButton = node.Components.Contains(typeof(ButtonFace));
        if (element.Text("look") is { } look)
        {
            Add<ButtonFace>(Trait.Look, theme.TryGetLook(look, out var found) ? found : throw element.Fail($"There is no look '{look}'."));
        }

        if (theme.ReadPaint(element, "fill") is { } fill)
        {
            if (isButton)
            {
                Add<ButtonFace>(Trait.Face, fill);
            }
            else
            {
                Add<Shape>(Trait.Fill, fill);
            }
        }

        if (theme.ReadColor(element, "color") is { } color)
        {
            if (isButton)
            {
                Add<ButtonFace>(Trait.FaceText, color);
            }
            else if (node.Components.Contains(typeof(Image)))
            {
                Add<Image>(Trait.Color, color);
            }
            else
            {
                Add<Label>(Trait.Color, color);
            }
        }

        if (element.Number("alpha") is { } alpha)
        {
            settings.Add(new Setting(node, Trait.Alpha, alpha));
        }

        if (element.Text("interactable") is not null)
        {
            var isControl = node.Components.Exists(type => type.IsAssignableTo(typeof(Selectable)));
            var trait = isControl ? Trait.IsInteractable : Trait.IsGroupInteractable;
            settings.Add(new Setting(node, trait, element.Flag("interactable")));
        }

        if (element.Text("text") is { } text)
        {
            Add<Label>(Trait.Text, text);
        }

        if (element.Text("sprite") is { } sprite)
        {
            Add<Image>(Trait.Sprite, sprite);
        }

        if (element.Name == "set" && element.Text("state") is { } state)
        {
            Add<States>(Trait.State, state);
        }

        void Add<T>(Trait trait, object? value)
            where T : Component => settings.Add(new Setting(
                node.Holders(typeof(T)) is [var only] ? only : throw element.Fail($"'{node.Name}' has no single {typeof(T).Name} for that."),
                trait,
                value));
    }

    private sealed record State(string Name, IReadOnlyList<Setting> Settings);

    private sealed record Setting(ViewNode Node, Trait Trait, object? Value);
}
