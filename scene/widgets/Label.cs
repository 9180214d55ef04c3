using System.Numerics;
using Scene.Layout;
using Scene.Text;

namespace Scene.Widgets;

public enum Overflow
{
    /// <summary>One size down, then two lines, then an ellipsis.</summary>
    Fit,

    /// <summary>Lines as long as the rectangle is wide.</summary>
    Wrap,

    /// <summary>Runs on over the edge.</summary>
    Run,
}

/// <summary>Text. What is said about it here, its layout keeps; the letters' places are worked out when somebody asks.</summary>
public sealed class Label : Graphic, IMeasured
{
    private string _text = string.Empty;
    private Typeface _typeface = Typeface.Text;
    private float _size = 18f;
    private Overflow _overflow = Overflow.Fit;
    private int _maxLines;
    private bool _hasFixedDigits;
    private bool _isRich = true;
    private float _spacing;
    private Vector2 _align = new(0.5f);
    private TextLayout? _layout;
    private Vector2 _layoutRoom;
    private TextLayout? _natural;

    public string Text
    {
        get => _text;
        set => Set(ref _text, value ?? string.Empty);
    }

    public Typeface Typeface
    {
        get => _typeface;
        set => Set(ref _typeface, value);
    }

    public float FontSize
    {
        get => _size;
        set => Set(ref _size, value);
    }

    public Overflow Overflow
    {
        get => _overflow;
        set => Set(ref _overflow, value);
    }

    /// <summary>For wrapped text; 0 for as many as it takes.</summary>
    public int MaxLines
    {
        get => _maxLines;
        set => Set(ref _maxLines, value);
    }

    /// <summary>All digits equally wide, so that nothing jumps while a number counts.</summary>
    public bool HasFixedDigits
    {
        get => _hasFixedDigits;
        set => Set(ref _hasFixedDigits, value);
    }

    /// <summary>Whether tags are obeyed. Off for what players type.</summary>
    public bool IsRich
    {
        get => _isRich;
        set => Set(ref _isRich, value);
    }

    /// <summary>Additional units between letters.</summary>
    public float Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    /// <summary>Where the text stands in its rectangle: 0, 0 is lower left, 1, 1 upper right.</summary>
    public Vector2 Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    /// <summary>Ink all round, heavier below; without a colour there is none.</summary>
    public Color? Outline { get; set; }

    /// <summary>How wide the outline is at the size that is shown.</summary>
    public float OutlineWidth => Math.Max(2.5f, Layout.FontSize / 16f);

    /// <summary>The letters, in their places for the rectangle as it is now.</summary>
    public TextLayout Layout
    {
        get
        {
            var room = Rect.Area.Size;
            if (_layout is null || room != _layoutRoom)
            {
                _layoutRoom = room;
                _layout = _overflow switch
                {
                    Overflow.Fit => TextLayout.Fit(_text, Setting, room),
                    Overflow.Wrap => TextLayout.Set(_text, Setting with { Wraps = true, MaxLines = _maxLines }, room.X),
                    _ => TextLayout.Set(_text, Setting),
                };
            }

            return _layout;
        }
    }

    /// <summary>Where the layout's upper left corner lies, from that of the rectangle, with y downwards.</summary>
    public Vector2 LayoutCorner => (Rect.Area.Size - Layout.Size) * new Vector2(_align.X, 1f - _align.Y);

    private TextSetting Setting => new(_typeface, _size, _isRich, _hasFixedDigits, _spacing, _align.X);

    public float Measure(Axis axis)
    {
        if (axis == Axis.Vertical && _overflow == Overflow.Wrap)
        {
            return Layout.Size.Y;
        }

        _natural ??= TextLayout.Set(_text, Setting);
        return axis == Axis.Horizontal ? _natural.Size.X : _natural.Size.Y;
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        _layout = null;
        _natural = null;
        if (SceneObject is not null)
        {
            World.Layout.Mark(this);
        }
    }
}
