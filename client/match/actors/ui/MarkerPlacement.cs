using System.Numerics;
using Client.Core.Tools;
using Scene.Layout;
using Scene.Rendering;

namespace Client.Match.Actors.Ui;

/// <summary>Where something lies, as the picture shows it.</summary>
public enum ScreenSide
{
    OnScreen = 0,
    Left = 1,
    Right = 2,
    Top = 3,
    Bottom = 4,
}

internal static class MarkerPlacement
{
    /// <summary>In pixels from the lower left corner.</summary>
    public static Vector2 ToScreen(this Camera camera, Vector3 place)
    {
        var seen = camera.WorldToScreen(place);
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>Beyond a corner, left and right count more: the pitch is wide.</summary>
    public static ScreenSide SideOf(this Screen screen, Vector2 point) => point switch
    {
        { X: < 0f } => ScreenSide.Left,
        _ when point.X > screen.Size.X => ScreenSide.Right,
        { Y: < 0f } => ScreenSide.Bottom,
        _ when point.Y > screen.Size.Y => ScreenSide.Top,
        _ => ScreenSide.OnScreen,
    };

    /// <param name="marker">What is moved inside its parent.</param>
    /// <param name="screenPoint">In pixels.</param>
    /// <param name="above">Units between the point and the marker.</param>
    public static void MoveOver(this RectTransform marker, Vector2 screenPoint, float above = 0f)
    {
        if (marker.Parent is { } parent)
        {
            marker.LocalPosition = parent.ScreenToLocal(screenPoint).AddY(above);
        }
    }
}
