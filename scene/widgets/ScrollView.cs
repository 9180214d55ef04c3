using System.Numerics;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Content that is larger than its window, moved by dragging, by the wheel and with the focus.</summary>
public class ScrollView : Component, IDragTarget, IWheelTarget
{
    // One notch of the wheel, in units.
    private const float WheelStep = 90f;
    private const float KeySpeed = 900f;

    // A button's distance to the end of the list that its card stands at.
    private const float EndMargin = 120f;

    // What is left of the speed after a second.
    private const float Damping = 0.02f;
    private const float SlowestSpeed = 10f;
    private const float PageShare = 0.8f;

    private Vector2 _shown = new(float.NaN);
    private bool _isDragged;

    /// <summary>The content was moved, by the player or by code.</summary>
    public event Action<Vector2>? PositionChanged;

    public bool IsHorizontal { get; set; } = true;

    public bool IsVertical { get; set; }

    /// <summary>Whether a row that fits into its window stands in the middle of it.</summary>
    public bool IsCentered { get; set; }

    /// <summary>Whether the direction keys move it, for want of anything in it that they could choose.</summary>
    public bool IsMovedByKeys { get; set; }

    public RectTransform? Viewport { get; set; }

    public RectTransform? Content { get; set; }

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    public bool HasDragThreshold => true;

    /// <summary>0 when the left end is seen, 1 at the right end.</summary>
    public float HorizontalPosition
    {
        get => Position(Axis.Horizontal);
        set => SetPosition(Axis.Horizontal, value);
    }

    /// <summary>0 when the lower end is seen, 1 at the upper end.</summary>
    public float VerticalPosition
    {
        get => Position(Axis.Vertical);
        set => SetPosition(Axis.Vertical, value);
    }

    /// <summary>How many units more there are than the window shows.</summary>
    public Vector2 HiddenSize => Content is { } content ? Vector2.Max(content.Size - Window.Size, Vector2.Zero) : Vector2.Zero;

    private RectTransform Window => Viewport ?? SceneObject.GetComponent<RectTransform>()
        ?? throw new InvalidOperationException($"'{Name}' scrolls but has no rectangle.");

    /// <summary>Whether there is more to be seen on that side.</summary>
    public bool HasMore(Vector2 direction) =>
        (IsHorizontal && HiddenSize.X > 1f && (direction.X > 0f ? HorizontalPosition < 0.999f : direction.X < 0f && HorizontalPosition > 0.001f))
        || (IsVertical && HiddenSize.Y > 1f && (direction.Y > 0f ? VerticalPosition < 0.999f : direction.Y < 0f && VerticalPosition > 0.001f));

    /// <summary>
    /// Scrolls as little as needed for all of an item to be seen with the card that it belongs to, clear of the fade. What stands at an end
    /// brings that along.
    /// </summary>
    public void BringIntoView(RectTransform item)
    {
        if (Content is not { } content)
        {
            return;
        }

        var room = Window.Size - new Vector2(2f * Mask.FadeLength);
        for (var around = item.SceneObject.Parent; around is not null && around != content.SceneObject; around = around.Parent)
        {
            if (around.GetComponent<RectTransform>() is { } card
                && (!IsHorizontal || card.Size.X <= room.X) && (!IsVertical || card.Size.Y <= room.Y))
            {
                item = card;
            }
        }

        var rect = item.Rect;
        var (low, high) = (ToWindow(item, rect.Min), ToWindow(item, rect.Max));
        var (first, last) = (ToWindow(content, content.Rect.Min), ToWindow(content, content.Rect.Max));
        low = new Vector2(AtEnd(low.X, first.X), AtEnd(low.Y, first.Y));
        high = new Vector2(AtEnd(high.X, last.X), AtEnd(high.Y, last.Y));
        var window = Window.Rect;
        var move = new Vector2(
            Into(low.X, high.X, window.X + Mask.FadeLength, window.Right - Mask.FadeLength),
            Into(low.Y, high.Y, window.Y + Mask.FadeLength, window.Top - Mask.FadeLength));
        Velocity = Vector2.Zero;
        Move(content, move);
    }

    /// <summary>Glides on by most of what the window shows.</summary>
    /// <param name="way">1 to what follows, -1 to what was before.</param>
    public void TurnPage(float way)
    {
        var size = Window.Size * PageShare * -MathF.Log(Damping) * way;
        Velocity = IsVertical ? new Vector2(0f, size.Y) : new Vector2(-size.X, 0f);
    }

    public virtual void OnBeginDrag(PointerEvent touch)
    {
        _isDragged = true;
        Velocity = Vector2.Zero;
    }

    public void OnDrag(PointerEvent touch)
    {
        if (Content is { } content)
        {
            var way = touch.Delta / (content.Canvas?.Scale ?? 1f);
            Velocity = Vector2.Lerp(Velocity, way / World.Time.UnscaledDeltaTime, 0.5f);
            Move(content, way);
        }
    }

    public virtual void OnEndDrag(PointerEvent touch) => _isDragged = false;

    public void OnWheel(Vector2 steps)
    {
        // One wheel serves both ways: in a row, down means on to the right.
        var way = IsVertical ? new Vector2(0f, -steps.Y) : new Vector2(steps.Y + steps.X, 0f);
        if (Content is { } content)
        {
            Velocity = Vector2.Zero;
            Move(content, way * WheelStep);
        }
    }

    protected override void Update()
    {
        if (Content is not { } content)
        {
            return;
        }

        if (IsMovedByKeys && World.Input.Direction is var way && way != Vector2.Zero)
        {
            Velocity = way * -KeySpeed;
        }

        if (_isDragged)
        {
            // A finger that rests before it lifts does not throw.
            Velocity *= 0.8f;
        }
        else if (Velocity.Length() > SlowestSpeed)
        {
            Move(content, Velocity * World.Time.UnscaledDeltaTime);
            Velocity *= MathF.Pow(Damping, World.Time.UnscaledDeltaTime);
        }
        else
        {
            // The window may have grown, or the content become shorter.
            Velocity = Vector2.Zero;
            Move(content, Vector2.Zero);
        }

        var position = new Vector2(HorizontalPosition, VerticalPosition);
        if (position != _shown)
        {
            _shown = position;
            PositionChanged?.Invoke(position);
        }
    }

    private static float AtEnd(float place, float end) => MathF.Abs(place - end) < EndMargin ? end : place;

    /// <summary>What is too long for its room stands in the middle.</summary>
    private static float Into(float low, float high, float from, float to) =>
        high - low > to - from ? (from + to - low - high) / 2f
        : low < from ? from - low
        : high > to ? to - high
        : 0f;

    private Vector2 ToWindow(RectTransform item, Vector2 point)
    {
        // Resolves the chain above the item first.
        _ = item.Rect;
        var world = item.Transform.TransformPoint(new Vector3(point, 0f));
        var local = Window.Transform.InverseTransformPoint(world);
        return new Vector2(local.X, local.Y);
    }

    private float Position(Axis axis)
    {
        var hidden = axis == Axis.Horizontal ? HiddenSize.X : HiddenSize.Y;
        if (Content is not { } content || hidden <= 0f)
        {
            return axis == Axis.Horizontal ? 0f : 1f;
        }

        var (window, corner) = (Window.Rect.Min, ToWindow(content, content.Rect.Min));
        return (axis == Axis.Horizontal ? window.X - corner.X : window.Y - corner.Y) / hidden;
    }

    private void SetPosition(Axis axis, float value)
    {
        if (Content is not { } content || !float.IsFinite(value))
        {
            return;
        }

        var way = (Position(axis) - value) * HiddenSize;
        Move(content, axis == Axis.Horizontal ? new Vector2(way.X, 0f) : new Vector2(0f, way.Y));
    }

    /// <summary>Moves the content, but never past its ends.</summary>
    private void Move(RectTransform content, Vector2 way)
    {
        var (low, high) = (ToWindow(content, content.Rect.Min), ToWindow(content, content.Rect.Max));
        var window = Window.Rect;
        var moved = new Vector2(
            IsHorizontal && IsCentered && high.X - low.X <= window.Right - window.X ? (window.X + window.Right - low.X - high.X) / 2f
            : IsHorizontal ? Limit(low.X, high.X, window.X, window.Right, way.X, isFromStart: true)
            : 0f,
            IsVertical ? Limit(low.Y, high.Y, window.Y, window.Top, way.Y, isFromStart: false) : 0f);
        if (moved != Vector2.Zero)
        {
            content.AnchoredPosition += moved;
        }
    }

    private static float Limit(float low, float high, float from, float to, float way, bool isFromStart)
    {
        // Content that fits rests at its start: on the left, or at the top.
        if (high - low <= to - from)
        {
            return isFromStart ? from - low : to - high;
        }

        return Math.Clamp(way, to - high, from - low);
    }
}
