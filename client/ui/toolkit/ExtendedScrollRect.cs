using Scene.Input;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>A list that also tells when a finger begins and ends to drag it, and what it does where nothing else lies under it.</summary>
public sealed class ExtendedScrollRect : ScrollView, IPointerTarget
{
    public event Action<PointerEvent>? BeginDrag;

    public event Action<PointerEvent>? EndDrag;

    public event Action<PointerEvent>? PointerDown;

    public event Action<PointerEvent>? PointerUp;

    public event Action<PointerEvent>? PointerExit;

    public override void OnBeginDrag(PointerEvent touch)
    {
        base.OnBeginDrag(touch);
        BeginDrag?.Invoke(touch);
    }

    public override void OnEndDrag(PointerEvent touch)
    {
        base.OnEndDrag(touch);
        EndDrag?.Invoke(touch);
    }

    public void OnPointerDown(PointerEvent touch) => PointerDown?.Invoke(touch);

    public void OnPointerUp(PointerEvent touch) => PointerUp?.Invoke(touch);

    public void OnPointerLeave(PointerEvent touch) => PointerExit?.Invoke(touch);
}
