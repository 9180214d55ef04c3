using System.Numerics;
using Scene.Layout;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>Which controls keys can reach at the moment.</summary>
internal sealed class FocusReach(World world)
{
    public List<IFocusTarget> Candidates() => [.. world.All<IFocusTarget>().Where(CanTake)];

    /// <summary>Whether it can have the focus.</summary>
    public bool CanTake(IFocusTarget target) => target.IsUsable() && IsReachable(target);

    /// <summary>A touch would find it, or at least the list that it can be scrolled into.</summary>
    public bool IsReachable(IFocusTarget target) =>
        IsSeen(target) || (target.ListOf() is { } list && target.CatchesTouches() && IsOpen(list));

    public bool IsSeen(IFocusTarget target) => world.Screen.Touches(target.ObjectOf(), target.CenterOf());

    /// <summary>
    /// The screen to which a control belongs. A button at the edge that has none of its own belongs to the one before the player: anything to
    /// press there tells, also the way out.
    /// </summary>
    public Canvas? RoomOf(IFocusTarget target)
    {
        var own = target.ScreenOf();
        if (!target.IsAside())
        {
            return own;
        }

        var others = world.All<Selectable>().Where(other => other.IsUsable && !other.IsAside()).ToList();
        return others.Exists(other => other.ScreenOf() == own) ? own : others.Find(IsSeen)?.ScreenOf();
    }

    /// <summary>Whether a list moves by itself that way, as one without anything to choose does.</summary>
    public bool IsScrolledBy(Vector2 direction) =>
        world.All<ScrollView>().Any(list => list.IsMovedByKeys && list.HasMore(direction) && IsOpen(list));

    private bool IsOpen(ScrollView list) => list.Viewport is { } viewport
        && world.Screen.Touches(list.SceneObject, viewport.LocalToScreen(viewport.Rect.Center));
}
