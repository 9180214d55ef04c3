using Scene.Animation;
using Scene.Objects;

namespace Scene.Rendering;

public enum GroundMarkShape
{
    Ring,
    DashedRing,
    Disc,

    /// <summary>Points along the object's forward direction.</summary>
    Arrow,

    /// <summary>A soft dark spot under what is in the air.</summary>
    Shadow,

    /// <summary>A rectangle: the radius reaches to its sides, the depth along the object's forward direction.</summary>
    Area,
}

/// <summary>Painted flat on the pitch below its object.</summary>
public sealed class GroundMark : Component, IPropertySource
{
    public GroundMarkShape Shape { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Radius { get; set; } = 0.8f;

    public float Width { get; set; } = 0.08f;

    /// <summary>How far an area reaches to the front and to the back.</summary>
    public float Depth { get; set; } = 0.8f;

    public float Alpha { get; set; } = 1f;

    public AnimatedProperty? Property(string name) => name switch
    {
        "radius" => new(() => Radius, value => Radius = value),
        "alpha" => new(() => Alpha, value => Alpha = value),
        _ => null,
    };
}
