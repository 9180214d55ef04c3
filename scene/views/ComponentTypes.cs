using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Views;

/// <summary>Finds the behaviours that views name, and the values that a view may set on them.</summary>
internal static class ComponentTypes
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Assembly, Dictionary<string, Type>> ByAssembly = new();
    private static readonly ConcurrentDictionary<Type, Dictionary<string, MemberInfo>> Settings = new();

    /// <summary>The type of that name in any loaded program part that builds on this one.</summary>
    public static Type? Find(string name) => AppDomain.CurrentDomain.GetAssemblies()
        .Select(assembly => ByAssembly.GetOrAdd(assembly, FindComponents).GetValueOrDefault(name))
        .FirstOrDefault(type => type is not null);

    /// <summary>The class that an element names in place of the usual one.</summary>
    public static Type ReadClass(ContentElement element, Type usual)
    {
        if (element.Text("control") is not { } name)
        {
            return usual;
        }

        return Find(name) is { } type && type.IsAssignableTo(usual.IsSealed ? usual.BaseType : usual)
            ? type
            : throw element.Fail($"'{name}' is no {usual.Name}.");
    }

    /// <summary>Reads the attributes that a component understands. Each step sets one of them.</summary>
    public static List<Action<Component>> ReadSettings(Type type, ContentElement element, Theme theme)
    {
        var steps = new List<Action<Component>>();
        foreach (var (name, member) in Settings.GetOrAdd(type, FindSettings))
        {
            if (element.Text(name) is not { } text)
            {
                continue;
            }

            var value = Convert(MemberType(member), name, text, element, theme);
            steps.Add(component => Set(member, component, value));
        }

        return steps;
    }

    /// <summary>All members of a type and its bases that carry an attribute, fields and properties alike.</summary>
    public static IEnumerable<(MemberInfo Member, T Attribute)> Marked<T>(Type type)
        where T : Attribute
    {
        for (var current = type; current is not null && current != typeof(Component); current = current.BaseType)
        {
            foreach (var member in current.GetMembers(Own))
            {
                if (member is FieldInfo or PropertyInfo && member.GetCustomAttribute<T>() is { } attribute)
                {
                    yield return (member, attribute);
                }
            }
        }
    }

    public static Type MemberType(MemberInfo member) => member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

    public static void Set(MemberInfo member, object owner, object? value)
    {
        if (member is FieldInfo field)
        {
            field.SetValue(owner, value);
        }
        else
        {
            ((PropertyInfo)member).SetValue(owner, value);
        }
    }

    /// <summary>"_countdownStart" and "CountdownStart" are "countdownStart" in a file.</summary>
    public static string NameInFile(MemberInfo member)
    {
        var name = member.Name.TrimStart('_');
        return char.ToLowerInvariant(name[0]) + name[1..];
    }

    private static Dictionary<string, Type> FindComponents(Assembly assembly)
    {
        var components = new Dictionary<string, Type>(StringComparer.Ordinal);
        if (assembly == typeof(Component).Assembly || RefersToUs(assembly))
        {
            foreach (var type in assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(Component))))
            {
                components.TryAdd(type.Name, type);
            }
        }

        return components;
    }

    private static bool RefersToUs(Assembly assembly) =>
        !assembly.IsDynamic
        && assembly.GetReferencedAssemblies().Any(reference => reference.Name == typeof(Component).Assembly.GetName().Name);

    private static Dictionary<string, MemberInfo> FindSettings(Type type)
    {
        var settings = new Dictionary<string, MemberInfo>(StringComparer.Ordinal);
        foreach (var (member, attribute) in Marked<ViewSettingAttribute>(type))
        {
            settings.TryAdd(attribute.Name ?? NameInFile(member), member);
        }

        // A view may set all public properties whose type can be written as text.
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            if (property.SetMethod is { IsPublic: true } && IsSimple(property.PropertyType) && property.DeclaringType != typeof(Component))
            {
                settings.TryAdd(NameInFile(property), property);
            }
        }

        return settings;
    }

    private static bool IsSimple(Type type)
    {
        var inner = Nullable.GetUnderlyingType(type) ?? type;
        return inner == typeof(string) || inner == typeof(float) || inner == typeof(int) || inner == typeof(bool) || inner.IsEnum
            || inner == typeof(Color) || inner == typeof(Vector2) || inner == typeof(Vector3);
    }

    private static object Convert(Type type, string name, string text, ContentElement element, Theme theme)
    {
        var inner = Nullable.GetUnderlyingType(type) ?? type;
        if (inner == typeof(string))
        {
            return text;
        }

        if (inner == typeof(bool))
        {
            return element.Flag(name);
        }

        if (inner == typeof(float))
        {
            return element.Number(name, 0f);
        }

        if (inner == typeof(Color))
        {
            return theme.ReadColor(element, name)!.Value;
        }

        if (inner == typeof(int) && int.TryParse(text, CultureInfo.InvariantCulture, out var whole))
        {
            return whole;
        }

        if (inner.IsEnum && Enum.TryParse(inner, text, ignoreCase: true, out var choice) && !char.IsAsciiDigit(text[0]))
        {
            return choice;
        }

        if (inner == typeof(Vector2) && Lengths.Read(element, name, 2) is { } pair)
        {
            return new Vector2(pair[0], pair[1]);
        }

        if (inner == typeof(Vector3) && Lengths.Read(element, name, 3) is { } triple)
        {
            return new Vector3(triple[0], triple[1], triple[2]);
        }

        if (inner == typeof(Curve) && Lengths.Read(element, name) is { Length: > 1 } values)
        {
            // At even distances, from 0 to 1.
            return Curve.Straight([.. values.Select((value, i) => (i / (values.Length - 1f), value))]);
        }

        if (inner == typeof(Edges) && Lengths.ReadEdges(element, name) is { } edges)
        {
            return edges;
        }

        throw element.Fail($"'{name}' is '{text}', which is no {inner.Name}.");
    }
}
