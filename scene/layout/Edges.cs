namespace Scene.Layout;

/// <summary>Distances from the four edges of a rectangle.</summary>
public readonly record struct Edges(float Left, float Right, float Top, float Bottom)
{
    public Edges(float all)
        : this(all, all, all, all)
    {
    }

    public float Width => Left + Right;

    public float Height => Top + Bottom;
}
