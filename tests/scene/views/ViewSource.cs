using Scene;
using Scene.Assets;
using Scene.Objects;
using Scene.Views;

namespace Tests.Scene.Views;

/// <summary>Makes a view from its text, as if it had stood in a file.</summary>
internal static class ViewSource
{
    public const string File = "views/test.xml";

    public static SceneObject Make(World world, string content, Type? behaviour = null)
    {
        var template = ViewTemplate.Parse(AssetStore.Shared, "test", File, $"<view name=\"test\">{content}</view>");
        var created = template.Make(world, null, behaviour);

        // The focus comes to what was drawn once.
        world.Step();
        world.Step();
        return created;
    }

    public static T Part<T>(this SceneObject view, string name)
        where T : class =>
            view.Find(name)?.GetComponent<T>()
            ?? throw new InvalidOperationException($"There is no {typeof(T).Name} called '{name}'.");
}
