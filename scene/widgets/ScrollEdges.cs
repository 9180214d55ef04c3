using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Shows at each end of a scroll view whether more follows there: what it holds fades away, and an arrow leads on.</summary>
public sealed class ScrollEdges : Component
{
    // So many units before the end, nothing fades any more.
    private const float LastUnits = 40f;

    private ScrollView? _view;

    public Mask? Window { get; set; }

    public CanvasGroup? Before { get; set; }

    public CanvasGroup? After { get; set; }

    protected override void Awake() => _view = SceneObject.GetComponent<ScrollView>();

    protected override void LateUpdate()
    {
        if (_view is not { } view || Window is not { } window || Before is not { } before || After is not { } after)
        {
            return;
        }

        var hidden = view.IsVertical ? view.HiddenSize.Y : view.HiddenSize.X;

        // Lists that go down begin at their upper end, which is 1.
        var passed = hidden * (view.IsVertical ? 1f - view.VerticalPosition : view.HorizontalPosition);
        before.Alpha = Math.Clamp(passed / LastUnits, 0f, 1f);
        after.Alpha = Math.Clamp((hidden - passed) / LastUnits, 0f, 1f);
        (before.BlocksTouches, after.BlocksTouches) = (before.Alpha > 0f, after.Alpha > 0f);
        window.Fading = view.IsVertical
            ? new Edges(0f, 0f, before.Alpha, after.Alpha)
            : new Edges(before.Alpha, after.Alpha, 0f, 0f);
    }
}
