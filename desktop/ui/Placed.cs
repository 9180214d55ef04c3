using System.Numerics;
using Scene.Layout;

namespace Sixaside.Ui;

/// <summary>Where things lie in the window, in the numbers that the shaders take.</summary>
internal static class Placed
{
    /// <summary>Far outside of every window: nothing fades.</summary>
    public static readonly Vector4 NoFade = new(-1e6f, -1e6f, 1e6f, 1e6f);

    // Places are sums of floats, and a half may come out a little short.
    private const float NearlyHalf = 0.501f;

    public static Vector4 Pivot(Vector2 place, float angle)
    {
        var (sin, cos) = angle == 0f ? (0f, 1f) : MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector4(place, cos, sin);
    }

    /// <summary>Where it has faded away: left, top, right, bottom.</summary>
    public static Vector4 FadeOf(in DrawItem item) => item.Fade is { } end ? new Vector4(end.X, end.Y, end.Right, end.Top) : NoFade;

    /// <summary>Cuts what lies outside the clip; false when nothing is left. What is turned is shown whole or not at all.</summary>
    public static bool Cut(ref Vector4 area, Vector4 pivot, Rect? clip, out Vector4 shares)
    {
        shares = new Vector4(0f, 0f, 1f, 1f);
        if (clip is not { } window)
        {
            return true;
        }

        if (pivot.W != 0f)
        {
            return window.Contains(new Vector2(pivot.X, pivot.Y));
        }

        var limits = new Vector4(window.X - pivot.X, window.Y - pivot.Y, window.Right - pivot.X, window.Top - pivot.Y);
        var cut = new Vector4(
            MathF.Max(area.X, limits.X), MathF.Max(area.Y, limits.Y), MathF.Min(area.Z, limits.Z), MathF.Min(area.W, limits.W));
        if (cut.X >= cut.Z || cut.Y >= cut.W)
        {
            return false;
        }

        var (width, height) = (area.Z - area.X, area.W - area.Y);
        shares = new Vector4((cut.X - area.X) / width, (cut.Y - area.Y) / height, (cut.Z - area.X) / width, (cut.W - area.Y) / height);
        area = cut;
        return true;
    }

    public static Vector4 Part(Vector4 source, Vector4 shares)
    {
        var (width, height) = (source.Z - source.X, source.W - source.Y);
        return new Vector4(
            source.X + (width * shares.X), source.Y + (height * shares.Y), source.X + (width * shares.Z), source.Y + (height * shares.W));
    }

    /// <summary>Halves all go the same way, or of two equal lines one would be twice as thick.</summary>
    public static Vector2 Round(Vector2 point) => new(MathF.Floor(point.X + NearlyHalf), MathF.Floor(point.Y + NearlyHalf));
}
