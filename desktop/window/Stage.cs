using System.Numerics;

namespace Sixaside.Window;

/// <summary>The part of the window that the game fills: all of it, unless the window is narrower than 4:3 or wider than 21:9.</summary>
internal readonly record struct Stage(Vector2 Corner, Vector2 Size)
{
    private const float Narrowest = 4f / 3f;
    private const float Widest = 2560f / 1080f;

    public bool IsWhole => Corner == Vector2.Zero;

    public static Stage Fit(Vector2 window)
    {
        // A pixel of tolerance: windows come in whole ones.
        var size = new Vector2(
            MathF.Min(window.X, MathF.Ceiling(window.Y * Widest)),
            MathF.Min(window.Y, MathF.Ceiling(window.X / Narrowest)));
        var corner = (window - size) / 2f;
        return new Stage(new Vector2(MathF.Floor(corner.X), MathF.Floor(corner.Y)), size);
    }
}
