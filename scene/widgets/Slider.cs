using System.Numerics;
using Scene.Animation;
using Scene.Input;
using Scene.Layout;

namespace Scene.Widgets;

/// <summary>A value between two ends: a control with a knob, or a bar that only shows.</summary>
public class Slider : Selectable, IDragTarget, IPropertySource
{
    private float _value;

    public event Action<float>? ValueChanged;

    public float MinValue
    {
        get;
        set
        {
            field = value;
            Value = _value;
        }
    }

    public float MaxValue
    {
        get;
        set
        {
            field = value;
            Value = _value;
        }
    } = 1f;

    /// <summary>How far an arrow key moves it; also the raster of the values, when it is not 0.</summary>
    public float Step { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            if (SetSilently(value))
            {
                ValueChanged?.Invoke(_value);
            }
        }
    }

    /// <summary>The value as a share of the way, from 0 to 1.</summary>
    public float NormalizedValue
    {
        get => ShareOf(_value);
        set => Value = MinValue + ((MaxValue - MinValue) * value);
    }

    /// <summary>Whether it fills from below instead of from the left.</summary>
    public bool IsVertical { get; set; }

    /// <summary>How far the top of a slanted bar that fills from below leans over.</summary>
    public float Lean { get; set; }

    /// <summary>The part that reaches as far as the value.</summary>
    public RectTransform? Fill { get; set; }

    /// <summary>The paler part behind the fill that shows what is about to come.</summary>
    public RectTransform? Preview { get; set; }

    /// <summary>The part that stands at the value.</summary>
    public RectTransform? Knob { get; set; }

    public bool HasDragThreshold => false;

    /// <summary>Lets the preview reach as far as this value.</summary>
    public void ShowPreview(float value)
    {
        if (Preview is { } preview)
        {
            preview.AnchorMax = preview.AnchorMax with { X = ShareOf(value) };
        }
    }

    /// <summary>Shows another value without an event.</summary>
    public bool SetSilently(float value)
    {
        var max = Math.Max(MaxValue, MinValue);
        var next = Math.Clamp(value, MinValue, max);
        next = Step > 0f ? Math.Clamp(MinValue + (MathF.Round((next - MinValue) / Step) * Step), MinValue, max) : next;
        var hasChanged = next != _value;
        _value = next;
        Show();
        return hasChanged;
    }

    public override void OnPointerDown(PointerEvent touch)
    {
        base.OnPointerDown(touch);
        if (!touch.IsKey)
        {
            Follow(touch);
        }
    }

    public void OnDrag(PointerEvent touch) => Follow(touch);

    public override bool OnMove(Vector2 direction)
    {
        if (direction.X == 0f || !IsUsable)
        {
            return false;
        }

        Value += direction.X * (Step > 0f ? Step : (MaxValue - MinValue) / 10f);
        return true;
    }

    public AnimatedProperty? Property(string name) => name == "value" ? new(() => Value, value => Value = value) : null;

    protected override void Awake() => Show();

    private float ShareOf(float value) => MaxValue > MinValue ? Math.Clamp((value - MinValue) / (MaxValue - MinValue), 0f, 1f) : 0f;

    private void Follow(PointerEvent touch)
    {
        if (IsUsable && SceneObject.GetComponent<RectTransform>() is { } rect)
        {
            var point = rect.ScreenToLocal(touch.Position);
            NormalizedValue = IsVertical
                ? (point.Y - rect.Rect.Y) / Math.Max(rect.Rect.Height, 1f)
                : (point.X - rect.Rect.X) / Math.Max(rect.Rect.Width, 1f);
        }
    }

    private void Show()
    {
        var share = NormalizedValue;
        if (Fill is { } fill && IsVertical)
        {
            fill.AnchorMax = fill.AnchorMax with { Y = share };

            // A low part of a leaning shape lies further left than its middle.
            fill.Shift = fill.Shift with { X = -Lean * (1f - share) * (fill.Parent?.Size.Y ?? 0f) / 2f };
        }
        else if (Fill is { } row)
        {
            row.AnchorMax = row.AnchorMax with { X = share };
        }

        // An empty bar has no end that could shine.
        Fill?.SceneObject.SetActive(share > 0f);

        if (Knob is { } knob)
        {
            knob.AnchorMin = knob.AnchorMin with { X = share };
            knob.AnchorMax = knob.AnchorMax with { X = share };
        }
    }
}
