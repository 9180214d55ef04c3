using System.Diagnostics.CodeAnalysis;

namespace Scene.Objects;

/// <summary>Whether something that was kept in a field is still there: a destroyed object counts as missing at once.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };

    public static bool IsAlive([NotNullWhen(true)] this Component? component) =>
        component is { IsDestroyed: false, SceneObject.IsDestroyed: false };
}
