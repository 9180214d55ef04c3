using Scene.Input;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Tells what a press does to the control that has the focus: see <see cref="FocusHints"/>.</summary>
public sealed class FocusHint : Component
{
    /// <summary>The names of the controls to which it applies, or of something that is seen on them only then.</summary>
    public string For { get; set; } = string.Empty;

    internal bool Fits(SceneObject control)
    {
        var names = For.Split(' ');
        return control.Descend(includeInactive: false).Any(part => names.Contains(part.Name));
    }
}

/// <summary>Shows those of its hints that are true at the moment.</summary>
public sealed class FocusHints : Component
{
    private IFocusTarget? _focused;
    private int _shownVersion = -1;

    protected override void Update()
    {
        var focused = World.Input.Focus.Chosen;
        if (_focused == focused && _shownVersion == World.Screen.ShownVersion)
        {
            return;
        }

        (_focused, _shownVersion) = (focused, World.Screen.ShownVersion);
        var control = (_focused as Component)?.SceneObject;
        foreach (var hint in SceneObject.GetComponentsInChildren<FocusHint>(includeInactive: true))
        {
            hint.SceneObject.SetActive(control is not null && hint.Fits(control));
        }
    }
}
