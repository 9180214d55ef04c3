using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Holds a control in one state, so that the gallery can show all of them side by side.</summary>
public sealed class ShownState : Component
{
    public enum Kind
    {
        Hover,
        Pressed,
        Focus,
    }

    public Kind State { get; set; }

    protected override void Start()
    {
        var touch = new Input.PointerEvent(id: 1);
        var control = SceneObject.GetComponent<Selectable>();
        switch (State)
        {
            case Kind.Hover:
                control?.OnPointerEnter(touch);
                break;
            case Kind.Pressed:
                control?.OnPointerDown(touch);
                break;
            default:
                control?.OnFocusChanged(hasFocus: true, isShown: true);
                break;
        }
    }
}
