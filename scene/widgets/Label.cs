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

/// <summary>Text. The letters' places are worked out when they are asked for, and kept until something about it changes.</summary>
public sealed class Label : Graphic, IMeasured
{
    private TextLayout? _layout;
    private Vector2 _layoutRoom;
    private TextLayout? _natural;

    public string Text
    {
        get;
        set
        {
            IsSample = false;
            Set(ref field, value ?? string.Empty);
        }
    } = string.Empty;

    /// <summary>Whether it waits for a text that only the running game knows: none was set since its view was made.</summary>
    public bool IsSample { get; private set; }

    public Typeface Typeface { get; set => Set(ref field, value); } = Typeface.Text;

    public float FontSize { get; set => Set(ref field, value); } = 18f;

    public Overflow Overflow { get; set => Set(ref field, value); } = Overflow.Fit;

    /// <summary>For wrapped text; 0 for as many as it takes.</summary>
    public int MaxLines { get; set => Set(ref field, value); }

    /// <summary>All digits equally wide, so that nothing jumps while a number counts.</summary>
    public bool HasFixedDigits { get; set => Set(ref field, value); }

    /// <summary>Whether tags are obeyed. Never where a name may stand: players could type them.</summary>
    public bool IsRich { get; set => Set(ref field, value); }

    /// <summary>Where the text stands in its rectangle: 0, 0 is lower left, 1, 1 upper right.</summary>
    public Vector2 Align { get; set => Set(ref field, value); } = new(0.5f);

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
                _layout = Overflow switch
                {
                    Overflow.Fit => TextLayout.Fit(Text, Setting, room),
                    Overflow.Wrap when Align.X == 0.5f => TextLayout.Balance(Text, Wrapped, room.X),
                    Overflow.Wrap => TextLayout.Set(Text, Wrapped, room.X),
                    _ => TextLayout.Set(Text, Setting),
                };
            }

            return _layout;
        }
    }

    /// <summary>Where the layout's upper left corner lies, from that of the rectangle, with y downwards.</summary>
    public Vector2 LayoutCorner => (Rect.Area.Size - Layout.Size) * new Vector2(Align.X, 1f - Align.Y);

    private TextSetting Setting => new(Typeface, FontSize, IsRich, HasFixedDigits, Align.X);

    private TextSetting Wrapped => Setting with { Wraps = true, MaxLines = MaxLines };

    public float Measure(Axis axis)
    {
        if (axis == Axis.Vertical && Overflow == Overflow.Wrap)
        {
            return Layout.Size.Y;
        }

        _natural ??= TextLayout.Set(Text, Setting);
        return axis == Axis.Horizontal ? _natural.Size.X : _natural.Size.Y;
    }

    /// <summary>What its view's author put here to see how it looks.</summary>
    internal void SetSample(string sample)
    {
        Text = World.Views.ShowsSamples ? sample : Text;
        IsSample = true;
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
