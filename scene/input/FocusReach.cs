using System.Numerics;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>Which controls keys can reach at the moment.</summary>
internal sealed class FocusReach(World world)
{
    public List<IFocusTarget> Candidates() => [.. world.All<IFocusTarget>().Where(CanTake)];

    /// <summary>Whether it can have the focus.</summary>
    public bool CanTake(IFocusTarget target) => target.IsUsable() && IsReachable(target);

    /// <summary>A touch would find it, or at least the list that it can be scrolled into.</summary>
    public bool IsReachable(IFocusTarget target) => IsSeen(target) || (target.ListOf() is { } list && IsOpen(list));

    public bool IsSeen(IFocusTarget target) => world.Screen.Touches(target.ObjectOf(), target.CenterOf());

    /// <summary>Whether a list moves by itself that way, as one without anything to choose does.</summary>
    public bool IsScrolledBy(Vector2 direction) =>
        world.All<ScrollView>().Any(list => list.IsMovedByKeys && list.HasMore(direction) && IsOpen(list));

    private bool IsOpen(ScrollView list) => list.Viewport is { } viewport
        && world.Screen.Touches(list.SceneObject, viewport.LocalToScreen(viewport.Rect.Center));
}
