namespace Scene.Rendering;

public enum KitPattern
{
    Plain,
    Stripes,
    Hoops,
    Halves,
    Sash,
}

/// <summary>What tells one athlete from another; the model and its clips are shared.</summary>
public sealed record FigureLook
{
    public string Hair { get; init; } = "hair_crop";

    public Color Skin { get; init; } = Color.Parse("#D6966E");

    public Color HairColor { get; init; } = Color.Parse("#281A22");

    public Color Shirt { get; init; } = Color.Parse("#FF485A");

    public Color Trim { get; init; } = Color.Parse("#FFF6E2");

    public Color Shorts { get; init; } = Color.Parse("#FFF6E2");

    public Color Socks { get; init; } = Color.Parse("#FF485A");

    public Color Shoes { get; init; } = Color.White;

    /// <summary>Gloves; clear leaves the hands bare.</summary>
    public Color Hands { get; init; } = Color.Clear;

    public KitPattern Pattern { get; init; }

    public int Number { get; init; } = 7;

    /// <summary>1 is a figure of 1.8 units.</summary>
    public float Height { get; init; } = 1f;

    /// <summary>-1 is wiry, 1 powerful.</summary>
    public float Build { get; init; }
}
