using Scene.Animation;
using Scene.Objects;

namespace Scene.Layout;

/// <summary>Fades and locks everything below it at once.</summary>
public sealed class CanvasGroup : Component, IPropertySource
{
    public float Alpha { get; set; } = 1f;

    /// <summary>Whether the controls below can be used. They show it when they cannot.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Whether the graphics below catch touches, or let them through to what lies behind.</summary>
    public bool BlocksTouches { get; set; } = true;

    /// <summary>Whether what is below can be seen, and with it, used.</summary>
    public void Show(bool isShown)
    {
        Alpha = isShown ? 1f : 0f;
        SetUsable(isShown);
    }

    public void SetUsable(bool isUsable) => (IsInteractable, BlocksTouches) = (isUsable, isUsable);

    public AnimatedProperty? Property(string name) => name == "alpha" ? new(() => Alpha, value => Alpha = value) : null;
}
