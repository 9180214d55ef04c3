using System.Numerics;

namespace Scene.Layout;

/// <summary>Decides how many pixels a unit has.</summary>
public static class PowerfulCanvasScaler
{
    /// <summary>What screens are made for, in units.</summary>
    public static readonly Vector2 Reference = new(1280f, 720f);

    /// <summary>Everything fits, and more is seen where the window is longer or higher.</summary>
    public static float Fit(Vector2 screen) => Math.Min(screen.X / Reference.X, screen.Y / Reference.Y);
}
