using System.Numerics;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Shows the state of its control: the face goes down under the finger, lights up under the mouse, greys out.</summary>
public sealed class ButtonFace : Component, IMeasured
{
    // Free room at each end when the button is as wide as what it says.
    private const float Margin = 20f;

    private const float PressDepth = 5f;
    private const float PressedLip = 2f;
    private const float PressSeconds = 0.05f;
    private const float ReleaseSeconds = 0.09f;
    private const float HoverGlow = 0.24f;

    private Selectable? _control;
    private Graphic[] _followers = [];
    private Tween? _movement;
    private float _pressed;

    /// <summary>What is painted and moves; the control's own object stays, so that a press never misses it.</summary>
    public Shape? Shape { get; set; }

    public RectTransform? Content { get; set; }

    public Look Look
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = new(new Paint(Color.White), Color.Black, Color.Black);

    /// <summary>For a toggle that is on.</summary>
    public Look? Chosen { get; set; }

    public Look? Off { get; set; }

    public Color RingColor { get; set; } = Color.White;

    /// <summary>The shape's own lip and shadow, at rest.</summary>
    public float Lip { get; set; }

    public float Shadow { get; set; }

    public float Measure(Axis axis) => Content is { } content
        ? LayoutMeasure.Wanted(content, axis) + (axis == Axis.Horizontal ? 2f * Margin : 0f)
        : 0f;

    protected override void OnEnable()
    {
        _control = SceneObject.GetComponent<Selectable>();
        if (_control is not null)
        {
            _control.StateChanged += StateChanged;
        }

        // A button on this one has a look of its own.
        _followers = [.. SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true)
            .Where(graphic => graphic.FollowsLook && graphic.SceneObject.GetComponentInParent<ButtonFace>() == this)];
        _pressed = 0f;
        Show();
    }

    protected override void OnDisable()
    {
        _movement?.Kill();
        if (_control is not null)
        {
            _control.StateChanged -= StateChanged;
        }
    }

    private void StateChanged()
    {
        var goal = _control!.State == ControlState.Pressed ? 1f : 0f;
        if (goal != _pressed && _movement is not { IsRunning: true })
        {
            // A short tap still shows the whole way down before it comes back.
            var seconds = goal > 0f ? PressSeconds : ReleaseSeconds;
            _movement = World.Tweens.Value(_pressed, goal, seconds, Press).InRealTime().For(this).Then(StateChanged);
        }

        Show();
    }

    private void Press(float value)
    {
        _pressed = value;
        Show();
    }

    private void Show()
    {
        if (Shape is not { } shape)
        {
            return;
        }

        // Only what is off itself looks so. A screen that closes leaves as it was.
        var state = _control?.State ?? ControlState.Rest;
        var look = _control is { IsInteractable: false } && Off is not null ? Off
            : _control is Toggle { IsOn: true } && Chosen is not null ? Chosen
            : Look;
        shape.Fill = look.Face;
        shape.LipColor = look.Lip;
        shape.Glow = state == ControlState.Hover ? HoverGlow : 0f;
        shape.Lip = Lip + ((Math.Min(PressedLip, Lip) - Lip) * _pressed);
        shape.Shadow = Shadow * (1f - _pressed);
        shape.Sunk = Lip > 0f ? PressDepth * _pressed : 0f;
        shape.Ring = _control?.ShowsFocus == true ? RingColor : null;
        shape.Rect.AnchoredPosition = new Vector2(0f, -PressDepth * _pressed);
        foreach (var graphic in _followers)
        {
            graphic.Color = look.Text;
            if (graphic is Label label)
            {
                label.Outline = look.Outline;
            }
        }
    }
}
