using Scene.Input;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>A button that also tells what else a finger does to it.</summary>
public class ExtendedButton : Button, IDragTarget
{
    public event Action<PointerEvent>? PointerDown;

    public event Action<PointerEvent>? PointerUp;

    public event Action<PointerEvent>? PointerExit;

    public event Action<PointerEvent>? BeginDrag;

    public event Action<PointerEvent>? Drag;

    public event Action<PointerEvent>? EndDrag;

    public bool HasDragThreshold => false;

    public override void OnPointerDown(PointerEvent touch)
    {
        base.OnPointerDown(touch);
        Tell(PointerDown, touch);
    }

    public override void OnPointerUp(PointerEvent touch)
    {
        base.OnPointerUp(touch);
        Tell(PointerUp, touch);
    }

    public override void OnPointerLeave(PointerEvent touch)
    {
        base.OnPointerLeave(touch);
        Tell(PointerExit, touch);
    }

    public void OnBeginDrag(PointerEvent touch) => Tell(BeginDrag, touch);

    public virtual void OnDrag(PointerEvent touch) => Tell(Drag, touch);

    public void OnEndDrag(PointerEvent touch) => Tell(EndDrag, touch);

    protected virtual void Tell(Action<PointerEvent>? listeners, PointerEvent touch) => listeners?.Invoke(touch);
}
