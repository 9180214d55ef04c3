using Client.Core;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

/// <summary>A camera that is to be drawn over all others.</summary>
public sealed record StackCameraOnTopEvent(Camera Camera);

/// <summary>It is not drawn over them any more.</summary>
public sealed record RemoveCameraFromStackEvent(Camera Camera);

/// <summary>Stands on the main camera's object and keeps what is drawn over it.</summary>
public sealed class GBCameraModule : BaseSceneBehaviour<ICameraModuleInternal>
{
    public Camera Camera { get; private set; } = null!;

    protected override void ManagedAwake()
    {
        Camera = SceneObject.GetComponent<Camera>()!;
        SubscribeToEvent<StackCameraOnTopEvent>(e => Camera.Overlays.Add(e.Camera));
        SubscribeToEvent<RemoveCameraFromStackEvent>(e => Camera.Overlays.Remove(e.Camera));
    }
}
