using System.Numerics;
using Scene.Objects;
using Scene.Rendering;

namespace Scene.Layout;

public enum CanvasMode
{
    /// <summary>Over everything.</summary>
    Overlay = 0,

    /// <summary>Drawn with its <see cref="Canvas.WorldCamera"/>: hidden when that is switched off.</summary>
    Camera = 1,

    /// <summary>Stands at its object's place in the world, as its camera sees it, and always faces the viewer.</summary>
    World = 2,
}

/// <summary>The root of a part of the interface. Its rectangle is the window, measured in units.</summary>
public sealed class Canvas : Component
{
    private bool _wasRoot;

    public CanvasMode Mode { get; set; } = CanvasMode.Camera;

    /// <summary>The camera that it is drawn with; without one it is seen whatever the cameras do.</summary>
    public Camera? WorldCamera { get; set; }

    /// <summary>Whether something over it fills the screen. Until that has gone it is not drawn, also when it is shown meanwhile.</summary>
    public bool IsCovered { get; set; }

    /// <summary>Higher ones are drawn over lower ones, and are touched first.</summary>
    public int Order
    {
        get;
        set
        {
            World.Screen.OrderVersion += field != value ? 1 : 0;
            field = value;
        }
    }

    /// <summary>Whether a canvas inside another one leaves its place there for its own <see cref="Order"/>.</summary>
    public bool OverridesSorting
    {
        get;
        set
        {
            World.Screen.OrderVersion += field != value ? 1 : 0;
            field = value;
        }
    }

    /// <summary>Pixels in a unit.</summary>
    public float Scale => PowerfulCanvasScaler.Fit(World.Screen.Size);

    public bool IsRoot => Root == this;

    /// <summary>The one around all others: itself, unless it lies inside another one.</summary>
    public Canvas Root
    {
        get
        {
            var root = this;
            for (var above = SceneObject.Parent; above is not null; above = above.Parent)
            {
                root = above.GetComponent<Canvas>() ?? root;
            }

            return root;
        }
    }

    /// <summary>Whether it is to be seen at all, and by how many units its camera moves it away from its object's own place.</summary>
    internal bool TryProject(out Vector2 shift)
    {
        shift = Vector2.Zero;
        if (!IsEnabled || IsCovered || (Mode != CanvasMode.Overlay && WorldCamera is { IsActiveAndEnabled: false }))
        {
            return false;
        }

        if (Mode != CanvasMode.World || WorldCamera is not { } camera)
        {
            return true;
        }

        var place = Transform.Position;
        var seen = camera.WorldToScreen(place);
        shift = (new Vector2(seen.X, seen.Y) / Scale) - new Vector2(place.X, place.Y);
        return seen.Z > 0f && camera.Shows(this);
    }

    protected override void OnEnable() => FitToScreen();

    /// <summary>A root canvas is as large as the window, whatever that is now. Placed inside another one, it fills that.</summary>
    internal void FitToScreen()
    {
        if (Mode == CanvasMode.World || SceneObject.GetComponent<RectTransform>() is not { } rect)
        {
            return;
        }

        if (IsRoot)
        {
            var size = World.Screen.Size / Scale;
            rect.AnchorMin = Vector2.Zero;
            rect.AnchorMax = Vector2.One;
            rect.SizeDelta = size;
            rect.AnchoredPosition = size * rect.Pivot;
        }
        else if (_wasRoot)
        {
            rect.Stretch();
        }

        _wasRoot = IsRoot;
    }
}
