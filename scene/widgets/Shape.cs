namespace Scene.Widgets;

/// <summary>The one shape that all parts are made of: a rounded box, upright or leaning to the right. All lengths are units.</summary>
public sealed class Shape : Graphic
{
    /// <summary>How far the top leans to the right, as a share of the height.</summary>
    public const float Lean = 0.176f;

    public const float RingWidth = 4f;
    public const float RingGap = 3f;

    public Paint Fill { get; set; } = new(Color.White);

    /// <summary>Where the fill changes its colour at once, as a share of the height from the top; 0 for a soft change all over.</summary>
    public float Split { get; set; }

    /// <summary>Whether the fill goes from left to right instead.</summary>
    public bool IsSideways { get; set; }

    public float Radius { get; set; }

    public float Border { get; set; }

    public Color BorderColor { get; set; } = Color.Black;

    public float Slant { get; set; }

    /// <summary>The height of the edge below the face that makes a button look thick.</summary>
    public float Lip { get; set; }

    public Color LipColor { get; set; }

    /// <summary>How far the hard shadow reaches below the shape.</summary>
    public float Shadow { get; set; }

    /// <summary>How much white runs along the inner upper edge, from 0 to 1.</summary>
    public float Shine { get; set; }

    /// <summary>
    /// How far the border's shade falls on the face from above: it lies deeper than its border. Takes the place of the shine.
    /// </summary>
    public float Sunk { get; set; }

    /// <summary>White over the face, from 0 to 1: a pointer rests on it.</summary>
    public float Glow { get; set; }

    /// <summary>A line of this colour around the shape, <see cref="RingGap"/> outside of it: it has the focus.</summary>
    public Color? Ring { get; set; }
}
