using System.Numerics;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Tutorial.Objects;

public enum CutsceneObjectType
{
    /// <summary>Shows the world.</summary>
    Camera = 0,
    UICamera = 1,
}

/// <summary>
/// Borrows the game's cameras for a move of its own and gives them back when it ends. Its animation ends it by calling
/// <see cref="GBTutorialObject.CompleteExecution"/>; a looping one stays until it is taken away.
/// </summary>
public sealed class GBCameraCutsceneTutorialObject : GBTutorialObject
{
    private readonly Dictionary<SceneObject, SceneObject?> _originalParents = [];
    [ViewSetting] private readonly bool _isLoopingCutscene;

    /// <summary>The cameras that it borrows, with spaces between them.</summary>
    [ViewSetting] private readonly string _cutsceneObjects = string.Empty;

    protected override bool CompletesByItself => !_isLoopingCutscene;

    protected override void OnExecute()
    {
        foreach (var name in _cutsceneObjects.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Borrow(Enum.Parse<CutsceneObjectType>(name) == CutsceneObjectType.Camera ? _module.CameraObject : _module.UICameraObject);
        }

        base.OnExecute();
    }

    protected override void OnDestroyActionIssued() => CompleteExecution();

    protected override void OnExecutionCompleted()
    {
        // A camera that has got another parent meanwhile stays there.
        foreach (var (camera, parent) in _originalParents.Where(borrowed => borrowed.Key.Parent == SceneObject))
        {
            camera.SetParent(parent);
            (camera.Transform.LocalPosition, camera.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
    }

    private void Borrow(SceneObject camera)
    {
        _originalParents.TryAdd(camera, camera.Parent);
        camera.SetParent(SceneObject);
    }
}
