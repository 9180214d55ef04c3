using Scene.Animation;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Something that is seen in its object's rectangle. It is data, which the painter reads.</summary>
public abstract class Graphic : Component, IPropertySource
{
    /// <summary>Tints it; its opacity counts for all of it.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Whether the button that it stands on gives it the colour of its text.</summary>
    public bool FollowsLook { get; set; }

    /// <summary>Whether a touch ends here, or goes on to what lies behind.</summary>
    public bool CatchesTouches { get; set; }

    public RectTransform Rect =>
        SceneObject.GetComponent<RectTransform>() ?? throw new InvalidOperationException($"'{Name}' is drawn but has no rectangle.");

    public virtual AnimatedProperty? Property(string name) =>
        name == "opacity" ? new(() => Color.A, value => Color = Color.WithAlpha(value)) : null;
}
