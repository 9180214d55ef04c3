namespace Scene.Widgets;

/// <summary>Two colours from top to bottom.</summary>
public readonly record struct Paint(Color Top, Color Bottom)
{
    public Paint(Color both)
        : this(both, both)
    {
    }
}
