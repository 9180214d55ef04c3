namespace Scene.Widgets;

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

    /// <summary>Whether it keeps its proportions inside the rectangle.</summary>
    public bool KeepsAspect { get; set; } = true;
}
