using System.Collections.Concurrent;
using System.Reflection;

namespace Scene.Objects;

/// <summary>Which of the calls of each step a type of component overrides. The others cost nothing.</summary>
internal sealed record Hooks(bool HasUpdate, bool HasLateUpdate)
{
    private static readonly ConcurrentDictionary<Type, Hooks> Known = new();

    public static Hooks Of(Type type) => Known.GetOrAdd(type, key => new Hooks(Overrides(key, "Update"), Overrides(key, "LateUpdate")));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
