using Scene.Objects;

namespace Scene.Layout;

/// <summary>Whatever lies below is seen, and touched, only inside this object's rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>How far the window reaches over the rectangle, so that borders and shadows are not cut.</summary>
    public Edges Overhang { get; set; }
}
