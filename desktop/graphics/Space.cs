using System.Numerics;

namespace Sixaside.Graphics;

/// <summary>The game counts z away from the viewer, raylib towards the viewer. This is where they meet.</summary>
internal static class Space
{
    public static Vector3 ToPicture(this Vector3 place) => place with { Z = -place.Z };

    public static Quaternion ToPicture(this Quaternion rotation) => new(-rotation.X, -rotation.Y, rotation.Z, rotation.W);
}
