namespace Scene.Widgets;

/// <summary>A texture that something else paints, such as the pitch from above, by name.</summary>
public sealed class RawTexture : Graphic
{
    public string? Texture { get; set; }
}
