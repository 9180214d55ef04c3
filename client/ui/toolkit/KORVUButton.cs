using System.Numerics;
using Client.Platform.Analytics;
using Client.Ui.Sound;
using Scene.Input;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>The game's button: it has a sound of its own, and does nothing when the list under the finger has moved.</summary>
public class KORVUButton : Button
{
    // In units. A button that went further was dragged along.
    private const float MoveTolerance = 1f;

    [ViewSetting] private readonly string? _clickSound = null;
    private Action<PointerEvent>? _pointerDown;
    private Action<PointerEvent>? _pointerUp;
    private Action? _pointerLost;
    private Vector3 _pointerDownButtonPosition;
    private bool _isPressedByKey;

    /// <summary>What analytics call it when it was clicked. Without one they hear nothing.</summary>
    [ViewSetting("analyticalContext")]
    public string AnalyticalContext { get; private set; } = string.Empty;

    /// <summary>Whether the button has moved since the pointer went down on it.</summary>
    public bool HasMoved
    {
        get
        {
            // A key means the button, wherever it goes: screens slide in.
            var way = Vector3.Abs(Place - _pointerDownButtonPosition);
            return !_isPressedByKey && Math.Max(Math.Max(way.X, way.Y), way.Z) >= MoveTolerance;
        }
    }

    private Vector3 Place => SceneObject.GetComponent<RectTransform>()?.Position ?? Transform.Position;

    public void SubscribeToPointerDown(Action<PointerEvent> listener) => _pointerDown += listener;

    public void SubscribeToPointerUp(Action<PointerEvent> listener) => _pointerUp += listener;

    /// <summary>The button has gone while it was held, or the player to another window, so no "pointer up" follows.</summary>
    public void SubscribeToPointerLost(Action listener) => _pointerLost += listener;

    public override void OnPointerDown(PointerEvent touch)
    {
        (_pointerDownButtonPosition, _isPressedByKey) = (Place, touch.IsKey);
        base.OnPointerDown(touch);
        _pointerDown?.Invoke(touch);
    }

    public override void OnPointerUp(PointerEvent touch)
    {
        base.OnPointerUp(touch);
        if (touch.IsLost)
        {
            _pointerLost?.Invoke();
        }
        else
        {
            _pointerUp?.Invoke(touch);
        }
    }

    public void PerformClick()
    {
        if (IsUsable && !HasMoved)
        {
            Click();
        }
    }

    public override void OnPointerClick(PointerEvent touch) => PerformClick();

    protected override void OnDisable()
    {
        var wasHeld = IsPointerDown;
        base.OnDisable();
        if (wasHeld)
        {
            _pointerLost?.Invoke();
        }
    }

    protected override void Click()
    {
        InterfaceSound.Play(_clickSound);
        if (AnalyticalContext.Length > 0)
        {
            UiEventAnalyticEvent.Track(AnalyticalContext);
        }

        base.Click();
        OnClickPerformed();
    }

    /// <summary>Runs after all listeners of the click.</summary>
    protected virtual void OnClickPerformed()
    {
    }
}
