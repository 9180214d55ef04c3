using Scene.Animation;
using Scene.Layout;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Brings an item of a list to its middle or its left end, as far as the list goes.</summary>
public static class ScrollRectExtensions
{
    public static void JumpToHorizontalCenter(this ScrollView scroll, RectTransform item) =>
        scroll.HorizontalPosition = Math.Clamp(scroll.GetHorizontalCenterForCentering(item), 0f, 1f);

    /// <summary>The position with the item in the middle, also where the list does not reach.</summary>
    public static float GetHorizontalCenterForCentering(this ScrollView scroll, RectTransform item)
    {
        var (window, place) = Places(scroll, item);
        return Target(scroll.HorizontalPosition, place.Center.X - window.Center.X, scroll.HiddenSize.X);
    }

    public static float GetVerticalCenter(this ScrollView scroll, RectTransform item)
    {
        var (window, place) = Places(scroll, item);
        return Target(scroll.VerticalPosition, place.Center.Y - window.Center.Y, scroll.HiddenSize.Y);
    }

    public static Tween HorizontalJumpToLeftWithTween(this ScrollView scroll, RectTransform item, float seconds, Ease ease)
    {
        var (window, place) = Places(scroll, item);
        var target = Math.Clamp(Target(scroll.HorizontalPosition, place.X - window.X, scroll.HiddenSize.X), 0f, 1f);
        return scroll.World.Tweens.Value(scroll.HorizontalPosition, target, seconds, value => scroll.HorizontalPosition = value).With(ease);
    }

    // Nothing hidden, nothing to scroll.
    private static float Target(float position, float way, float hidden) => hidden <= 0f ? position : position + (way / hidden);

    private static (Rect Window, Rect Item) Places(ScrollView scroll, RectTransform item)
    {
        var window = scroll.Viewport ?? scroll.SceneObject.GetComponent<RectTransform>()!;
        return (OnScreen(window), OnScreen(item));
    }

    private static Rect OnScreen(RectTransform rect)
    {
        var corner = rect.Position;
        return new Rect(corner.X + rect.Rect.X, corner.Y + rect.Rect.Y, rect.Size.X, rect.Size.Y);
    }
}
