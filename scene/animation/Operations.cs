using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Scene.Objects;

namespace Scene.Animation;

/// <summary>Finds what content calls by name.</summary>
public static class Operations
{
    private static readonly ConcurrentDictionary<(Type Type, string Name), MethodInfo?> Known = new();

    /// <summary>The operation on the object itself or, failing that, on the nearest object above it.</summary>
    public static Action<string>? Find(SceneObject place, string name)
    {
        for (var current = place; current != null; current = current.Parent)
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

    /// <summary>Calls what content has named. A name that nobody offers is an error in the content.</summary>
    public static void Call(SceneObject place, string name, string value = "")
    {
        var operation = Find(place, name)
            ?? throw new InvalidOperationException($"'{place.Name}' calls '{name}', which nothing above it offers.");
        operation(value);
    }

    private static MethodInfo? Of(Type type, string name) => Known.GetOrAdd((type, name), static key =>
    {
        for (var current = key.Type; current != null; current = current.BaseType)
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
