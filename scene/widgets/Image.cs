using Scene.Animation;

namespace Scene.Widgets;

public enum FillMethod
{
    None,
    Horizontal,
    Vertical,

    /// <summary>Clockwise from the top.</summary>
    Radial,
}

/// <summary>A picture from the atlas, by name.</summary>
public sealed class Image : Graphic
{
    /// <summary>The picture; none shows nothing.</summary>
    public string? Sprite { get; set; }

    /// <summary>Shown instead of <see cref="Sprite"/> while it is set.</summary>
    public string? OverrideSprite { get; set; }

    public string? ShownSprite => OverrideSprite ?? Sprite;

    /// <summary>Whether the picture stands on a slightly larger one in ink.</summary>
    public bool HasOutline { get; set; }

    public FillMethod FillMethod { get; set; }

    /// <summary>How much of it is seen, from 0 to 1, where there is a <see cref="FillMethod"/>.</summary>
    public float FillAmount { get; set; } = 1f;

    /// <summary>Whether it keeps its proportions inside the rectangle.</summary>
    public bool KeepsAspect { get; set; } = true;

    public override AnimatedProperty? Property(string name) =>
        name == "fill" ? new(() => FillAmount, value => FillAmount = value) : base.Property(name);
}
