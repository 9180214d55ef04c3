using Scene.Input;

namespace Scene.Widgets;

/// <summary>Can be pressed. It answers when it is let go on the same control.</summary>
public class Button : Selectable
{
    public event Action? Clicked;

    public override void OnPointerClick(PointerEvent touch)
    {
        if (IsUsable)
        {
            Click();
        }
    }

    /// <summary>What a press does, with pointer, key or gamepad.</summary>
    protected virtual void Click()
    {
        World.Input.TellClicked(this);
        Clicked?.Invoke();
    }
}
