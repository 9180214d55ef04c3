using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Presentation.Cameras;

/// <summary>The camera of the interface, and the place where screens lie in order.</summary>
public sealed class CameraForUI : Component
{
    [ViewPart] private readonly Camera _camera = null!;
    [ViewPart] private readonly RectTransform _uiRoot = null!;

    public Camera Camera => _camera;

    public RectTransform UIRoot => _uiRoot;

    // It would draw the world a second time, from wherever it stands.
    protected override void Awake() => _camera.ShownLayers = [];
}
