using Scene.Input;
using Scene.Objects;
using Scene.Widgets;

namespace Tests.Client.Screens;

/// <summary>Somebody without a mouse, who tries each arrow at each control.</summary>
internal static class FocusWalk
{
    /// <returns>What can be pressed by mouse, but where no arrow leads.</returns>
    public static IReadOnlyList<string> FindLost(Visitor visitor)
    {
        var (world, player) = (visitor.Game.World, visitor.Game.Player);
        var focus = world.Input.Focus;
        if (focus.Current is not { } first)
        {
            return [];
        }

        var reached = new HashSet<IFocusTarget> { first };
        for (var next = new Queue<IFocusTarget>(reached); next.TryDequeue(out var here);)
        {
            foreach (var arrow in new[] { Key.Up, Key.Down, Key.Left, Key.Right })
            {
                focus.Set(here);
                player.Tap(arrow);
                if (focus.Current is { } there && reached.Add(there))
                {
                    next.Enqueue(there);
                }
            }
        }

        // Where a part is open beside other things, the arrows stay in it.
        var open = GroupOf(first);
        return [.. world.All<IFocusTarget>()
            .Where(target => target is Component { IsActiveAndEnabled: true } && target.CanFocus
                && GroupOf(target) == open && !reached.Contains(target) && world.Screen.Touches(((Component)target).SceneObject))
            .Select(target => ((Component)target).Name)];
    }

    private static FocusGroup? GroupOf(IFocusTarget target) => ((Component)target).SceneObject.GetComponentInParent<FocusGroup>();
}
