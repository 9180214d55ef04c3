using System.Numerics;
using Client.Core.Tools;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Brings an item of a list to its middle or its left end, as far as the list goes.</summary>
public static class ScrollRectExtensions
{
    public static void JumpToHorizontalCenter(this ScrollView scroll, RectTransform item) =>
        scroll.HorizontalPosition = Math.Clamp(scroll.GetHorizontalCenterForCentering(item), 0f, 1f);

    public static void JumpToVerticalCenter(this ScrollView scroll, RectTransform item) =>
        scroll.VerticalPosition = Math.Clamp(scroll.GetVerticalCenter(item), 0f, 1f);

    /// <summary>The position with the item in the middle, also where the list does not reach.</summary>
    public static float GetHorizontalCenterForCentering(this ScrollView scroll, RectTransform item)
    {
        var (window, place) = Places(scroll, item);
        return scroll.HorizontalPosition - scroll.NormalizeScrollDistance(Axis.Horizontal, window.Center.X - place.Center.X);
    }

    public static float GetVerticalCenter(this ScrollView scroll, RectTransform item)
    {
        var (window, place) = Places(scroll, item);
        return scroll.VerticalPosition - scroll.NormalizeScrollDistance(Axis.Vertical, window.Center.Y - place.Center.Y);
    }

    public static Tween HorizontalJumpToLeftWithTween(this ScrollView scroll, RectTransform item, float seconds, Ease ease)
    {
        var (window, place) = Places(scroll, item);
        var way = scroll.NormalizeScrollDistance(Axis.Horizontal, window.X - place.X);
        var target = Math.Clamp(scroll.HorizontalPosition - way, 0f, 1f);
        return scroll.World.Tweens
            .Value(scroll.HorizontalPosition, target, seconds, value => scroll.HorizontalPosition = value).With(ease).For(scroll);
    }

    /// <summary>The box around a rectangle as another object sees it, however it is turned and scaled. None has an empty one.</summary>
    public static Rect TransformBoundsTo(this RectTransform? rect, Transform transform)
    {
        if (rect is null)
        {
            return default;
        }

        // Asked first: it brings the places of everything above up to date.
        var own = rect.Rect;
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in new Vector2[] { own.Min, new(own.X, own.Top), own.Max, new(own.Right, own.Y) })
        {
            var place = transform.InverseTransformPoint(rect.Transform.TransformPoint(corner.ToVector3()));
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
        }

        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>A way in the window as a share of all that can be scrolled; no number where nothing is hidden.</summary>
    public static float NormalizeScrollDistance(this ScrollView scroll, Axis axis, float distance) =>
        distance / (axis == Axis.Horizontal ? scroll.HiddenSize.X : scroll.HiddenSize.Y);

    private static (Rect Window, Rect Item) Places(ScrollView scroll, RectTransform item)
    {
        var window = scroll.Viewport ?? scroll.SceneObject.GetComponent<RectTransform>()!;
        return (window.Rect, item.TransformBoundsTo(window.Transform));
    }
}
