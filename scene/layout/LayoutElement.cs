using Scene.Objects;

namespace Scene.Layout;

/// <summary>What a child asks of the layout group that it stands in.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>Takes no part: it is placed by its own anchors.</summary>
    public bool IsIgnored { get; set; }

    /// <summary>Its share of the room that the others leave; 0 keeps its size.</summary>
    public float Grow { get; set; }

    public float MinWidth { get; set; }

    public float MinHeight { get; set; }

    internal float Min(Axis axis) => axis == Axis.Horizontal ? MinWidth : MinHeight;
}
