using Client.Match.Input.Controls;
using Scene.Objects;

namespace Client.Match.Input;

/// <summary>Lets the buttons of the panel come and go.</summary>
/// <param name="panel">The buttons move as long as it is there.</param>
internal sealed class ButtonSwitches(Component panel)
{
    private readonly HashSet<IInputVisibilityHandler> _off = [];
    private readonly Dictionary<IInputVisibilityHandler, Routine> _changes = [];

    /// <summary>What is switched off stays away until it is switched on again, whoever has the ball meanwhile.</summary>
    public void Switch(IInputVisibilityHandler button, bool isOn, bool isImmediate)
    {
        _ = isOn ? _off.Remove(button) : _off.Add(button);
        Update(button, isImmediate);
    }

    /// <summary>Shows or hides a button that may have got a skill or lost it.</summary>
    public void Update(IInputVisibilityHandler button, bool isImmediate)
    {
        // Without a skill there is nothing to press.
        var isShown = !_off.Contains(button) && button is not GBSkillInputButton { SkillId: null };
        var isChanging = _changes.Remove(button, out var change) && change.IsRunning;
        if (!isChanging && button.SceneObject.IsActive == isShown)
        {
            return;
        }

        // It may still be on its way out.
        panel.StopRoutine(change);
        if (isImmediate)
        {
            button.DisplayImmediate(isShown);
        }
        else
        {
            _changes[button] = panel.StartRoutine(isShown ? button.Show() : button.HideButton());
        }
    }
}
