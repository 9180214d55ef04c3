using Scene.Rendering;

namespace Scene.Widgets;

/// <summary>Lets the particles of the effect on the same object fly in the interface instead of the world.</summary>
public sealed class EffectView : Graphic
{
    /// <summary>How many units of the screen are one of the effect.</summary>
    public float Unit { get; set; } = 60f;

    public Effect? Effect => SceneObject.GetComponent<Effect>();
}
