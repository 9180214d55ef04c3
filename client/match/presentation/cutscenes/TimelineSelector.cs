using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Finds the athlete or object that tracks of a cutscene's timeline move.</summary>
public abstract class TimelineSelector : Component
{
    [ViewSetting] private readonly string _bindings = string.Empty;

    /// <summary>The names of the tracks that move it.</summary>
    public IReadOnlyList<string> Bindings => _bindings.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <param name="module">Knows who there is.</param>
    /// <param name="root">The cutscene's object: whatever hangs on it is gone with it.</param>
    public async Task<SceneObject> BindActor(ICutsceneModuleInternal module, SceneObject root)
    {
        var actor = await Select(module);
        actor.PlaceAt(root);
        return actor;
    }

    /// <summary>Gives back what was only borrowed.</summary>
    public virtual void UnbindActor()
    {
    }

    protected abstract Task<SceneObject> Select(ICutsceneModuleInternal module);
}

public sealed class BallTimelineSelector : TimelineSelector
{
    protected override Task<SceneObject> Select(ICutsceneModuleInternal module) => module.GetBallObject();
}

public enum CameraType
{
    MainCamera = 0,
    UICamera = 1,
}

public sealed class CameraTimelineSelector : TimelineSelector
{
    private Camera? _camera;
    private SceneObject? _originalParent;

    public CameraType Type { get; init; }

    public override void UnbindActor()
    {
        // If the match was left meanwhile, the camera has another parent already.
        if (_camera.IsAlive() && _camera.SceneObject.Parent == SceneObject)
        {
            _camera.SceneObject.PlaceAt(_originalParent);
        }

        _camera = null;
    }

    protected override Task<SceneObject> Select(ICutsceneModuleInternal module)
    {
        _camera = Type == CameraType.MainCamera ? module.MainCamera : module.UICamera;
        _originalParent = _camera.SceneObject.Parent;
        return Task.FromResult(_camera.SceneObject);
    }
}

public sealed class CoreActorByTemplateIdTimelineSelector : TimelineSelector
{
    public string TemplateId { get; init; } = string.Empty;

    public TeamSide TeamSide { get; init; }

    protected override Task<SceneObject> Select(ICutsceneModuleInternal module) => module.GetCoreActor(TemplateId, TeamSide);
}

public sealed class RandomCoreActorTimelineSelector : TimelineSelector
{
    public bool UseSpecificTeamSide { get; init; }

    public TeamSide TeamSide { get; init; }

    protected override Task<SceneObject> Select(ICutsceneModuleInternal module) => module.GetRandomCoreActor(UseSpecificTeamSide, TeamSide);
}
