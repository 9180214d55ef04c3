using Scene.Layout;
using Scene.Objects;

namespace Client.Core.Tools;

/// <summary>Objects and what hangs below them.</summary>
public static class TransformUtils
{
    /// <summary>Depth first; a child comes before what is below it.</summary>
    public static SceneObject? FindChildRecursively(this SceneObject parent, string name) => parent.Find(name);

    /// <summary>For what may be missing, or gone with its screen.</summary>
    public static void TrySetActive(this SceneObject? sceneObject, bool isActive)
    {
        if (sceneObject.IsAlive())
        {
            sceneObject.SetActive(isActive);
        }
    }

    public static void SetGameLayerRecursive(this SceneObject sceneObject, string layer) => sceneObject.SetLayer(layer);

    /// <summary>Whether the object or anything below it is on one of these layers.</summary>
    public static bool HasCorrectLayerWithChildren(this SceneObject sceneObject, params IReadOnlyCollection<string> layers) =>
        sceneObject.Descend(includeInactive: true).Any(descendant => layers.Contains(descendant.Layer));

    /// <summary>Fills its parent from now on.</summary>
    public static void StretchToBounds(this RectTransform rect) => rect.Stretch();
}
