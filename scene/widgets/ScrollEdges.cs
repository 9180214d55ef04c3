using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Shows at each end of a scroll view whether more follows there.</summary>
public sealed class ScrollEdges : Component
{
    // So many units before the end, the edge has faded away.
    private const float FadeLength = 40f;

    private ScrollView? _view;

    public CanvasGroup? Before { get; set; }

    public CanvasGroup? After { get; set; }

    protected override void Awake() => _view = SceneObject.GetComponent<ScrollView>();

    protected override void LateUpdate()
    {
        if (_view is not { } view || Before is not { } before || After is not { } after)
        {
            return;
        }

        var hidden = view.IsVertical ? view.HiddenSize.Y : view.HiddenSize.X;

        // Lists that go down begin at their upper end, which is 1.
        var passed = hidden * (view.IsVertical ? 1f - view.VerticalPosition : view.HorizontalPosition);
        before.Alpha = Math.Clamp(passed / FadeLength, 0f, 1f);
        after.Alpha = Math.Clamp((hidden - passed) / FadeLength, 0f, 1f);
    }
}
