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
    // It hangs from the middle of the upper edge. In units: half its width, and how far down it reaches.
    private static readonly Vector2 Score = new(276f, 70f);

    // What belongs to the middle of a marker: half a sign over it, and below it somebody at the far line, down to the feet.
    private const float Room = 44f;
    private const float Above = 15f;
    private const float Below = 110f;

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

    /// <summary>Somebody at the edge is still in the picture, and so is all of the marker. It does not slip under the score, either.</summary>
    public static void KeepInPicture(this RectTransform marker)
    {
        if (marker.Parent is { Rect: var picture })
        {
            var isAtScore = MathF.Abs(marker.LocalPosition.X - picture.Center.X) < Score.X + (marker.Rect.Width / 2f);
            var highest = picture.Max - marker.Rect.Max - new Vector2(0f, isAtScore ? Score.Y : 0f);
            marker.LocalPosition = Vector2.Clamp(marker.LocalPosition, picture.Min - marker.Rect.Min, highest);
        }
    }

    /// <summary>Whether that hides the marker, or whom it is over.</summary>
    public static bool IsBehind(this RectTransform marker, RectTransform cover)
    {
        var place = cover.ScreenToLocal(marker.LocalToScreen(marker.Rect.Center));
        return cover.Rect.Overlaps(new Rect(place.X - (Room / 2f), place.Y - Below, Room, Below + Above));
    }
}
