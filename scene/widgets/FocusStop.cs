using Scene.Input;

namespace Scene.Widgets;

/// <summary>Something to read in a list: keys stop there on their way, and a press does nothing.</summary>
public sealed class FocusStop : Selectable
{
    public override void OnPointerDown(PointerEvent touch)
    {
    }
}
