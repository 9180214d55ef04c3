using System.Numerics;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Scene.Widgets;

public enum JoystickType
{
    Fixed = 0,

    /// <summary>Appears where the finger comes down.</summary>
    Floating = 1,

    /// <summary>Also follows a finger that leaves its rim.</summary>
    Dynamic = 2,
}

public enum AxisOptions
{
    Both,
    Horizontal,
    Vertical,
}

/// <summary>
/// A stick on the screen: a handle that follows the finger inside its background. While no finger holds it, direction keys and the
/// gamepad's stick move it, so its readers need not know what the player plays with.
/// </summary>
public class Joystick : Component, IPointerTarget, IDragTarget
{
    private Vector2 _input;
    private bool _isHeld;
    private long _frameOfLeaving;

    /// <summary>How far the handle goes, in radii of the background.</summary>
    public float HandleRange { get; set; } = 1f;

    /// <summary>Less than this, in radii, is no direction at all.</summary>
    public float DeadZone { get; set; }

    public AxisOptions AxisOptions { get; set; }

    /// <summary>Only full left or right counts.</summary>
    public bool SnapsX { get; set; }

    public bool SnapsY { get; set; }

    [ViewPart]
    public RectTransform Background { get; set; } = null!;

    [ViewPart]
    public RectTransform Handle { get; set; } = null!;

    /// <summary>At most 1 long; each part from -1 to 1, and 0 inside the dead zone.</summary>
    public Vector2 Direction => IsActiveAndEnabled
        ? new(SnapsX ? Snap(_input.X, Vector2.UnitX) : _input.X, SnapsY ? Snap(_input.Y, Vector2.UnitY) : _input.Y)
        : Vector2.Zero;

    public bool HasDragThreshold => false;

    /// <summary>The rectangle that the stick lives in.</summary>
    protected RectTransform BaseRect =>
        SceneObject.GetComponent<RectTransform>() ?? throw new InvalidOperationException($"'{Name}' has no rectangle.");

    public virtual void OnPointerDown(PointerEvent touch)
    {
        _isHeld = true;
        OnDrag(touch);
    }

    public virtual void OnPointerUp(PointerEvent touch) => Centre();

    public virtual void OnDrag(PointerEvent touch) =>
        Push((Background.ScreenToLocal(touch.Position) - Background.Rect.Center) / (Background.Size / 2f * HandleRange));

    protected override void Update()
    {
        if (_isHeld)
        {
            return;
        }

        // A menu over it has the keys for itself, as it has the fingers.
        var isFree = World.Screen.Touches(SceneObject, Background.LocalToScreen(Background.Rect.Center));
        var pushed = isFree ? World.Input.Direction : Vector2.Zero;
        if (pushed != Vector2.Zero || _input != Vector2.Zero)
        {
            Push(pushed);
        }
    }

    protected override void OnEnable()
    {
        // If it goes and comes back within one step, the player has not let go.
        if (World.Time.FrameCount != _frameOfLeaving)
        {
            LetGo();
        }
    }

    protected override void OnDisable() => _frameOfLeaving = World.Time.FrameCount;

    /// <summary>The player has let go.</summary>
    protected virtual void LetGo() => Centre();

    /// <summary>Decides what the stick says for a finger at this place.</summary>
    /// <param name="magnitude">The distance from the middle; 1 is the rim.</param>
    /// <param name="normalised">The direction, 1 long.</param>
    /// <param name="radius">The background's radius in units.</param>
    /// <param name="camera">The camera that draws the stick's canvas.</param>
    protected virtual void HandleInput(float magnitude, Vector2 normalised, Vector2 radius, Camera? camera) =>
        _input = magnitude <= DeadZone ? Vector2.Zero : magnitude > 1f ? normalised : _input;

    /// <summary>Where a point of the screen lies for something that hangs in the base rectangle by these anchors.</summary>
    protected Vector2 ScreenToAnchoredPosition(Vector2 screenPoint, RectTransform placed)
    {
        var (area, point) = (BaseRect.Rect, BaseRect.ScreenToLocal(screenPoint));
        return point - (area.Min + (area.Size * placed.AnchorMin));
    }

    private void Centre()
    {
        (_isHeld, _input) = (false, Vector2.Zero);
        Handle.AnchoredPosition = Vector2.Zero;
    }

    private void Push(Vector2 offset)
    {
        var radius = Background.Size / 2f;
        _input = AxisOptions switch
        {
            AxisOptions.Horizontal => offset with { Y = 0f },
            AxisOptions.Vertical => offset with { X = 0f },
            _ => offset,
        };
        var magnitude = _input.Length();
        HandleInput(magnitude, magnitude > 0f ? _input / magnitude : Vector2.Zero, radius, Background.Canvas?.WorldCamera);
        Handle.AnchoredPosition = _input * radius * HandleRange;
    }

    private float Snap(float value, Vector2 axis)
    {
        if (value == 0f || AxisOptions != AxisOptions.Both)
        {
            return MathF.Sign(value);
        }

        // Within 67.5 degrees of the axis it counts as fully that way, so that diagonals are possible.
        var angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(MathF.Abs(Vector2.Dot(Vector2.Normalize(_input), axis)), 0f, 1f)));
        return angle < 67.5f ? MathF.Sign(value) : 0f;
    }
}
