using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>Where controls are: on the screen, in a list, in a group.</summary>
internal static class FocusPlaces
{
    public static SceneObject ObjectOf(this IFocusTarget target) => ((Component)target).SceneObject;

    /// <summary>The control that it is, or that it is a part of.</summary>
    public static Selectable? ControlOf(this SceneObject? part) => part?.GetComponentInParent<Selectable>();

    public static RectTransform? RectOf(this IFocusTarget target) => target.ObjectOf().GetComponent<RectTransform>();

    public static Vector2 CenterOf(this IFocusTarget target) =>
        target.RectOf() is { } rect ? rect.LocalToScreen(rect.Rect.Center) : Vector2.Zero;

    /// <summary>What it takes up on the screen.</summary>
    public static Rect AreaOf(this SceneObject part)
    {
        if (part.GetComponent<RectTransform>() is not { } rect)
        {
            return default;
        }

        var (one, other) = (rect.LocalToScreen(rect.Rect.Min), rect.LocalToScreen(rect.Rect.Max));
        return new Rect(one.X, one.Y, other.X - one.X, other.Y - one.Y);
    }

    /// <summary>The room or popup to which it belongs.</summary>
    public static Canvas? ScreenOf(this IFocusTarget target) => target.ObjectOf().GetComponentInParent<Canvas>()?.Root;

    public static FocusGroup? GroupOf(this IFocusTarget target) => target.ObjectOf().GetComponentInParent<FocusGroup>();

    public static ScrollView? ListOf(this IFocusTarget target) => target.ObjectOf().Parent?.GetComponentInParent<ScrollView>();

    /// <summary>It does not while it steps back behind a question.</summary>
    public static bool CatchesTouches(this IFocusTarget target)
    {
        for (var part = target.ObjectOf(); part is not null; part = part.Parent)
        {
            if (part.GetComponent<CanvasGroup>() is { IsEnabled: true, BlocksTouches: false })
            {
                return false;
            }
        }

        return true;
    }

    public static bool IsOrdinary(this IFocusTarget target) => target.FocusRule is FocusRule.Normal or FocusRule.First;

    public static bool IsAside(this IFocusTarget target) => target.FocusRule == FocusRule.Aside;

    public static bool IsUsable(this IFocusTarget target) => target is Component { IsActiveAndEnabled: true } && target.CanFocus;

    public static void BringIntoView(this IFocusTarget target)
    {
        if (target.RectOf() is { } rect)
        {
            rect.SceneObject.GetComponentInParent<ScrollView>()?.BringIntoView(rect);
        }
    }
}
