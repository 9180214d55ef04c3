namespace Scene.Widgets;

/// <summary>Two colours from top to bottom.</summary>
public readonly record struct Paint(Color Top, Color Bottom)
{
    public Paint(Color both)
        : this(both, both)
    {
    }

    public static Paint Lerp(Paint from, Paint to, float t) => new(Color.Lerp(from.Top, to.Top, t), Color.Lerp(from.Bottom, to.Bottom, t));
}
