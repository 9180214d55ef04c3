using Scene.Objects;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>Finds what a key or a pad button presses.</summary>
internal sealed class KeyAim(World world)
{
    /// <summary>
    /// The control with a shortcut for that action. Enter presses the focus if the player sees one, otherwise the control that carries Enter's
    /// sign. Without a sign it presses the hidden focus, unless that is a decision: the player has to see first about what.
    /// </summary>
    public Component? Find(string action)
    {
        var focus = world.Input.Focus;
        if (action == Bindings.Submit && focus is { IsShown: true, Target: { } focused })
        {
            return focused;
        }

        // Of several in sight, the one that came last: what opened beside a button closes before it leaves the screen.
        var shortcut = world.All<Shortcut>().LastOrDefault(shortcut => shortcut.Action == action && world.Screen.Touches(shortcut.SceneObject));
        if (shortcut is not null || action != Bindings.Submit || focus.IsAway)
        {
            return shortcut;
        }

        return FindSigned() ?? (focus.Target is { IsDecision: false } hidden && world.Screen.Touches(hidden.SceneObject) ? hidden : null);
    }

    private Selectable? FindSigned() => world.All<KeySign>().LastOrDefault(sign =>
        sign.Action == Bindings.Submit && sign.Control is { CanFocus: true } control && world.Screen.Touches(control.SceneObject))?.Control;
}
