using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>The heading of one part of a long row stays in sight for as long as anything of that part is.</summary>
public sealed class StickyTitle : Component
{
    // Room for the words at the far end.
    private const float Room = 330f;
    private const float Margin = 56f;

    private RectTransform _board = null!;
    private RectTransform? _window;

    protected override void Awake()
    {
        _board = SceneObject.GetComponent<RectTransform>()!;
        _window = SceneObject.GetComponentInParent<ScrollView>()?.SceneObject.GetComponent<RectTransform>();
    }

    protected override void LateUpdate()
    {
        if (_window is null || _board.Size.X <= 0f)
        {
            return;
        }

        var (left, right) = (_board.LocalToScreen(_board.Rect.Min).X, _board.LocalToScreen(_board.Rect.Max).X);
        var hidden = (_window.LocalToScreen(_window.Rect.Min).X - left) * _board.Size.X / (right - left);
        var shift = hidden > 0f ? Math.Clamp(hidden + Margin, 0f, Math.Max(_board.Size.X - Room, 0f)) : 0f;
        foreach (var label in SceneObject.GetComponentsInChildren<Label>())
        {
            label.Rect.Shift = new Vector2(shift, 0f);
        }
    }
}
