using Raylib_cs;

namespace Sixaside.Figures;

/// <summary>What tells one athlete from another; everything else is shared.</summary>
internal sealed record Look
{
    public string Hair { get; init; } = "hair_crop";

    public Color Skin { get; init; }

    public Color HairColor { get; init; }

    public Color Shirt { get; init; }

    public Color Shorts { get; init; }

    public Color Socks { get; init; }

    public Color Shoes { get; init; }

    public Color Trim { get; init; }

    public Color? Gloves { get; init; }

    public KitPattern Pattern { get; init; }

    public float Height { get; init; } = 1f;

    /// <summary>From -1, wiry, to 1, powerful.</summary>
    public float Build { get; init; }

    public int Number { get; init; }
}

/// <summary>In the order that the figure's shader knows.</summary>
internal enum KitPattern
{
    Plain,
    Stripes,
    Hoops,
    Halves,
    Sash,
}
