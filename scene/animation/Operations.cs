using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Scene.Objects;

namespace Scene.Animation;

/// <summary>
/// What content wants to happen, as text: "PlaySound chime; sparks.Play" calls two operations, the second on 'sparks' below.
/// </summary>
public static class Operations
{
    private static readonly ConcurrentDictionary<(Type Type, string Name), MethodInfo?> Known = new();

    /// <summary>The operation on the object itself or, failing that, on the nearest object above it.</summary>
    public static Action<string>? Find(SceneObject place, string name)
    {
        for (var current = place; current is not null; current = current.Parent)
        {
            foreach (var component in current.Components)
            {
                if (Of(component.GetType(), name) is { } method)
                {
                    return value => Call(component, method, value);
                }
            }
        }

        return null;
    }

    /// <summary>An unknown name is an error in the content.</summary>
    /// <param name="place">Where the operations are looked for, and further up.</param>
    /// <param name="calls">Nothing is called if it is empty.</param>
    /// <param name="usualValue">Goes to every call that names no value of its own.</param>
    public static void Call(SceneObject place, string calls, string usualValue = "")
    {
        foreach (var call in calls.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var (path, value) = call.Split(' ', 2) is [var first, var rest] ? (first, rest) : (call, usualValue);
            var (owner, name) = path.Split('.', 2) is [var below, var last] ? (Below(place, below), last) : (place, path);
            CallOne(owner, name, value);
        }
    }

    private static SceneObject Below(SceneObject place, string name) =>
        place.Find(name) ?? throw new InvalidOperationException($"'{place.Name}' calls '{name}', which is not below it.");

    private static void CallOne(SceneObject place, string name, string value)
    {
        var operation = Find(place, name)
            ?? throw new InvalidOperationException($"'{place.Name}' calls '{name}', which nothing above it offers.");
        operation(value);
    }

    private static MethodInfo? Of(Type type, string name) => Known.GetOrAdd((type, name), static key =>
    {
        for (var current = key.Type; current is not null; current = current.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            var method = Array.Find(
                current.GetMethods(Own),
                method => method.Name == key.Name && method.GetCustomAttribute<OperationAttribute>() is not null);
            if (method is not null)
            {
                return method;
            }
        }

        return null;
    });

    private static void Call(Component component, MethodInfo method, string value)
    {
        if (!component.IsAlive())
        {
            return;
        }

        var parameters = method.GetParameters();
        object?[] arguments = parameters.Length == 0
            ? []
            : [Convert.ChangeType(value, parameters[0].ParameterType, CultureInfo.InvariantCulture)];
        method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture);
    }
}
