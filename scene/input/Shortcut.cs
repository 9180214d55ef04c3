using System.Numerics;
using Scene.Objects;

namespace Scene.Input;

/// <summary>
/// A key or pad button touches this control in its middle. Like a touch, it ends at a popup that lies in front, which therefore does not
/// have to switch off the keys of the screen behind it.
/// </summary>
public sealed class Shortcut : Component
{
    /// <summary>The name of the action in the bindings.</summary>
    public string Action { get; set; } = string.Empty;

    /// <summary>How far the touch is dragged at once, in units: some controls tell a tap from a swipe.</summary>
    public Vector2 Swipe { get; set; }

    /// <summary>The key lets go of the control at once: its click does not wait until the key comes up.</summary>
    public bool IsQuick { get; set; }
}
