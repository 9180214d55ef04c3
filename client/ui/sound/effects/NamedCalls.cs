using Scene.Animation;
using Scene.Objects;

namespace Client.Ui.Sound.Effects;

/// <summary>
/// What a view wants to happen, as text: "PlaySound chime; sparks.Play" calls two operations, the second on 'sparks' below.
/// </summary>
internal static class NamedCalls
{
    /// <param name="place">Where the operations are looked for.</param>
    /// <param name="calls">Nothing is called if it is empty.</param>
    /// <param name="usualValue">Goes to every call that names no value of its own.</param>
    public static void Invoke(SceneObject place, string calls, string usualValue = "")
    {
        foreach (var call in calls.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var (path, value) = call.Split(' ', 2) is [var first, var rest] ? (first, rest) : (call, usualValue);
            var (owner, operation) = path.Split('.', 2) is [var name, var last] ? (Below(place, name), last) : (place, path);
            Operations.Call(owner, operation, value);
        }
    }

    private static SceneObject Below(SceneObject place, string name) =>
        place.Find(name) ?? throw new InvalidOperationException($"'{place.Name}' calls '{name}', which is not below it.");
}
