using System.Numerics;
using Scene.Objects;

namespace Client.Match.Presentation;

internal static class Placing
{
    /// <summary>Puts an object where the other one is, and lets it look the same way.</summary>
    public static void PlaceAt(this SceneObject thing, SceneObject? place)
    {
        thing.SetParent(place, keepWorldPose: false);
        (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
