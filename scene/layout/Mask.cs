using Scene.Objects;

namespace Scene.Layout;

/// <summary>Whatever lies below is seen, and touched, only inside this object's rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>In units.</summary>
    public const float FadeLength = 90f;

    /// <summary>How far the window reaches over the rectangle, so that borders and shadows are not cut.</summary>
    public Edges Overhang { get; set; }

    /// <summary>
    /// How much what lies below fades away towards each edge, from 0 to 1: it ends there, but the list goes on. The way on which it fades
    /// is <see cref="FadeLength"/> long.
    /// </summary>
    public Edges Fading { get; set; }

    /// <summary>Where nothing is left of it, as distances from the rectangle: beyond the window where it does not fade.</summary>
    internal Edges FadeEnd => new(
        Overhang.Left + ((1f - Fading.Left) * FadeLength),
        Overhang.Right + ((1f - Fading.Right) * FadeLength),
        Overhang.Top + ((1f - Fading.Top) * FadeLength),
        Overhang.Bottom + ((1f - Fading.Bottom) * FadeLength));
}
