using System.Numerics;
using Raylib_cs;
using Scene.Objects;
using Sixaside.Graphics;
using Camera = Scene.Rendering.Camera;

namespace Sixaside.Drawing;

/// <summary>A camera of the game as raylib wants it, in a picture of a certain size.</summary>
internal readonly struct Eye
{
    private const float LowHeight = 6f;

    public Eye(Camera camera, in Placement placement, int width, int height)
    {
        (Source, Width, Height) = (camera, width, height);
        var rotation = placement.Rotation.ToPicture();
        var position = placement.Position.ToPicture();
        Camera = new Camera3D(
            position,
            position + Vector3.Transform(-Vector3.UnitZ, rotation),
            Vector3.Transform(Vector3.UnitY, rotation),
            camera.ShownAngle,
            CameraProjection.Perspective);
    }

    public Camera Source { get; }

    public Camera3D Camera { get; }

    public int Width { get; }

    public int Height { get; }

    public Vector3 Ahead => Vector3.Normalize(Camera.Target - Camera.Position);

    /// <summary>It stands among the people instead of looking down on the pitch.</summary>
    public bool IsLow => Camera.Position.Y < LowHeight;

    public bool Sees(Component component) => Source.Shows(component);

    /// <summary>How many pixels a unit has at a place.</summary>
    public float PixelsPerUnit(Vector3 place)
    {
        var distance = MathF.Max(Vector3.Dot(place - Camera.Position, Ahead), 0.1f);
        return Height / (2f * distance * MathF.Tan(float.DegreesToRadians(Camera.FovY) / 2f));
    }

    /// <summary>The part of the picture that shows a figure at that place, in whole pixels with y downwards.</summary>
    public Rectangle PlaceOf(Vector3 feet)
    {
        var middle = Raylib.GetWorldToScreenEx(feet + Vector3.UnitY, Camera, Width, Height);
        var (half, all) = (new Vector2(0.75f, 1.1f) * PixelsPerUnit(feet), new Vector2(Width, Height));
        var low = Vector2.Round(Vector2.Clamp(middle - half, Vector2.Zero, all));
        return new Rectangle(low, Vector2.Round(Vector2.Clamp(middle + half, Vector2.Zero, all)) - low);
    }

    /// <summary>The ground that it sees, as a centre and half a size.</summary>
    public (Vector2 Centre, Vector2 Half) Ground()
    {
        if (IsLow)
        {
            // Far shadows are thin lines here; the near ones want all the detail. The higher it stands, the further away is what it shows.
            var reach = MathF.Max(5f, Camera.Position.Y * 2.8f);
            var near = Camera.Position + (Ahead * (reach + 1f));
            return (new Vector2(near.X, near.Z), new Vector2(reach));
        }

        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var right = Vector3.Normalize(Vector3.Cross(Ahead, Camera.Up));
        var up = Vector3.Cross(right, Ahead);
        var tall = MathF.Tan(float.DegreesToRadians(Camera.FovY) / 2f);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (-1, 1), (1, 1)])
        {
            var ray = Ahead + (right * (x * tall * Width / Height)) + (up * (y * tall));
            var point = Camera.Position + (ray * (ray.Y < -0.05f ? Camera.Position.Y / -ray.Y : 60f));
            low = Vector2.Min(low, new(point.X, point.Z));
            high = Vector2.Max(high, new(point.X, point.Z));
        }

        // Shadows reach into the picture from a little outside.
        return ((low + high) / 2f, Vector2.Min((high - low) / 2f, new Vector2(34f, 18f)) + new Vector2(1f));
    }
}
