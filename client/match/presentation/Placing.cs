using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Presentation;

internal static class Placing
{
    /// <summary>What is written there belongs to the camera's picture.</summary>
    public static void DrawWith(this SceneObject view, Camera camera)
    {
        foreach (var canvas in view.GetComponentsInChildren<Canvas>(includeInactive: true))
        {
            canvas.WorldCamera = camera;
        }
    }

    /// <summary>Puts an object where the other one is, and lets it look the same way.</summary>
    public static void PlaceAt(this SceneObject thing, SceneObject? place)
    {
        thing.SetParent(place, keepWorldPose: false);
        (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
