using System.Numerics;
using Scene.Animation;
using Scene.Objects;

namespace Scene.Rendering;

/// <summary>Looks along its object's forward direction. Screen points count in pixels from the lower left corner.</summary>
public sealed class Camera : Component, IPropertySource
{
    private const float UsualAspect = 16f / 9f;

    /// <summary>The angle of the view from its lower to its upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 20f;

    /// <summary>
    /// The angle that is really shown. In a window narrower than usual the picture keeps its width and shows more above and below: nobody
    /// should see less of the play.
    /// </summary>
    public float ShownAngle => Aspect >= UsualAspect
        ? FieldOfView
        : 2f * float.RadiansToDegrees(MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfView) / 2f) * UsualAspect / Aspect));

    /// <summary>Cameras with a higher order are drawn later, over the others.</summary>
    public int Order { get; set; }

    /// <summary>The layers that it shows; none means all of the world.</summary>
    public HashSet<string>? ShownLayers { get; set; }

    /// <summary>Drawn over this camera, in this order.</summary>
    public List<Camera> Overlays { get; } = [];

    private Vector2 Size => World.Screen.Size;

    private float Aspect => Size.X / Size.Y;

    public bool Shows(Component component) =>
        ShownLayers?.Contains(component.SceneObject.Layer) ?? component.SceneObject.Layer != Layers.Framed;

    /// <summary>A point of the world as pixels, and how far in front of the camera it lies; behind it the distance is negative.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var viewport = WorldToViewport(point);
        return new Vector3(viewport.X * Size.X, viewport.Y * Size.Y, viewport.Z);
    }

    /// <summary>0, 0 is the lower left corner of the picture and 1, 1 the upper right one.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var local = Vector3.Transform(point - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        var half = HalfHeight(MathF.Abs(local.Z));
        return half == 0f
            ? new Vector3(0.5f, 0.5f, 0f)
            : new Vector3(0.5f + (local.X / (2f * half * Aspect)), 0.5f + (local.Y / (2f * half)), local.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var half = HalfHeight(point.Z);
        var local = new Vector3((point.X - 0.5f) * 2f * half * Aspect, (point.Y - 0.5f) * 2f * half, point.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    public (Vector3 Origin, Vector3 Direction) ViewportRay(Vector2 point)
    {
        var far = ViewportToWorld(new Vector3(point, 1f));
        return (Transform.Position, Vector3.Normalize(far - Transform.Position));
    }

    public (Vector3 Origin, Vector3 Direction) ScreenRay(Vector2 point) => ViewportRay(point / Size);

    public AnimatedProperty? Property(string name) =>
        name == "fieldOfView" ? new(() => FieldOfView, value => FieldOfView = value) : null;

    private float HalfHeight(float distance) => distance * MathF.Tan(float.DegreesToRadians(ShownAngle) / 2f);
}
