using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Views;

/// <summary>Fills the fields that are marked as parts of a view.</summary>
internal static class PartBinder
{
    private static readonly ConcurrentDictionary<Type, Part[]> Known = new();

    /// <summary>Finds missing parts of the behaviours that a file names, without making anything.</summary>
    public static void Check(ViewNode root, string file)
    {
        foreach (var type in root.Behaviours)
        {
            foreach (var part in PartsOf(type))
            {
                if (!part.IsOptional && !part.IsList && !Below(root).Any(node => node.Node.Name == part.Name) && !IsOwn(part, root))
                {
                    throw Missing(part, type, root, file);
                }
            }
        }

        foreach (var child in root.Children)
        {
            Check(child, file);
        }
    }

    public static void BindAll(ViewNode node, Dictionary<ViewNode, SceneObject> made, string file)
    {
        foreach (var type in node.Behaviours)
        {
            Bind(made[node], node, type, made, file);
        }

        foreach (var child in node.Children.Where(made.ContainsKey))
        {
            BindAll(child, made, file);
        }
    }

    public static void Bind(SceneObject owner, ViewNode node, Type type, Dictionary<ViewNode, SceneObject> made, string file)
    {
        var parts = PartsOf(type);
        if (parts.Length == 0)
        {
            return;
        }

        var component = owner.Components.First(type.IsInstanceOfType);
        foreach (var part in parts)
        {
            var found = Below(node).Where(place => place.Node.Name == part.Name);
            if (part.IsList)
            {
                var values = found.Select(place => ValueOf(part, place, made, file, type)).ToArray();
                ComponentTypes.Set(part.Member, component, part.ToList(values));
            }
            else if (found.FirstOrDefault() is { Node: not null } place)
            {
                ComponentTypes.Set(part.Member, component, ValueOf(part, place, made, file, type));
            }
            else if (IsOwn(part, node))
            {
                var first = owner.Components.First(other => other != component && part.ItemType.IsInstanceOfType(other));
                ComponentTypes.Set(part.Member, component, first);
            }
            else if (!part.IsOptional)
            {
                throw Missing(part, type, node, file);
            }
        }
    }

    internal static Part[] PartsOf(Type type) => Known.GetOrAdd(type, static key =>
        [.. ComponentTypes.Marked<ViewPartAttribute>(key).Select(marked => new Part(marked.Member, marked.Attribute.Name))]);

    private static ContentException Missing(Part part, Type type, ViewNode node, string file) =>
        new(file, 0, $"'{node.Name}' has no '{part.Name}', which {type.Name} needs as its {part.ItemType.Name}.");

    /// <summary>What stands beside the behaviour on its own object needs no name: its animator, its group, its canvas.</summary>
    private static bool IsOwn(Part part, ViewNode node) =>
        part.ItemType.IsAssignableTo(typeof(Component)) && node.Components.Any(type => type.IsAssignableTo(part.ItemType));

    /// <summary>Everything below a node, as its author sees it: nearest first. Samples are left out.</summary>
    private static IEnumerable<Place> Below(ViewNode node)
    {
        var waiting = new Queue<Place>(node.Children.Select(child => new Place(child, node)));
        while (waiting.TryDequeue(out var next))
        {
            if (next.Node is { IsSample: true, IsItem: false })
            {
                continue;
            }

            if (next.Node.IsPart)
            {
                yield return next;
            }

            // The parts inside a pattern belong to its copies.
            if (!next.Node.IsItem)
            {
                foreach (var child in next.Node.Children)
                {
                    waiting.Enqueue(new Place(child, next.Node));
                }
            }
        }
    }

    private static object ValueOf(Part part, Place place, Dictionary<ViewNode, SceneObject> made, string file, Type type)
    {
        if (part.ItemType == typeof(ViewItem))
        {
            return place.Node.IsItem
                ? new ViewItem(place.Node, made[place.Parent], file)
                : throw new ContentException(file, 0, $"'{part.Name}' is a pattern for {type.Name}: write item=\"true\" on it.");
        }

        if (place.Node.IsItem)
        {
            throw new ContentException(file, 0, $"'{part.Name}' is a pattern, but {type.Name} wants a {part.ItemType.Name}.");
        }

        var owner = made[place.Node];
        if (part.ItemType == typeof(SceneObject))
        {
            return owner;
        }

        if (owner.Components.FirstOrDefault(part.ItemType.IsInstanceOfType) is { } component)
        {
            return component;
        }

        // Any part can be faded and locked.
        if (part.ItemType == typeof(CanvasGroup))
        {
            return owner.AddComponent<CanvasGroup>();
        }

        return place.Node.Holders(part.ItemType) switch
        {
            [var only] => made[only].Components.First(part.ItemType.IsInstanceOfType),
            [] => throw new ContentException(file, 0, $"'{part.Name}' is no {part.ItemType.Name}, which {type.Name} needs."),
            _ => throw new ContentException(
                file, 0, $"'{part.Name}' holds several of {part.ItemType.Name}: name the one that {type.Name} needs."),
        };
    }

    private readonly record struct Place(ViewNode Node, ViewNode Parent);

    internal sealed class Part
    {
        private static readonly NullabilityInfoContext Nullability = new();

        public Part(MemberInfo member, string? name)
        {
            Member = member;
            Name = name ?? ComponentTypes.NameInFile(member);
            var type = ComponentTypes.MemberType(member);
            IsList = type != typeof(string) && type.IsAssignableTo(typeof(IEnumerable));
            ItemType = !IsList ? type : type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
            lock (Nullability)
            {
                var info = member is FieldInfo field ? Nullability.Create(field) : Nullability.Create((PropertyInfo)member);
                IsOptional = info.ReadState == NullabilityState.Nullable;
            }
        }

        public MemberInfo Member { get; }

        public string Name { get; }

        public Type ItemType { get; }

        public bool IsList { get; }

        public bool IsOptional { get; }

        public object ToList(object[] values)
        {
            var array = Array.CreateInstance(ItemType, values.Length);
            Array.Copy(values, array, values.Length);
            return ComponentTypes.MemberType(Member) is { IsArray: false, IsInterface: false } list
                ? Activator.CreateInstance(list, array)!
                : array;
        }
    }
}
