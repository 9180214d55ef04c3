using Client.Core;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>A scene that plays from its beginning to its end, with whomever its selectors find.</summary>
public sealed class GBCutscene : BaseSceneBehaviour<ICutsceneModuleInternal>
{
    [ViewSetting]
    private readonly bool _areRealMatchAthletesVisible;

    [ViewPart]
    private readonly Timeline _player = null!;

    private TaskCompletionSource? _source;

    private IEnumerable<TimelineSelector> TimelineSelectors => SceneObject.Components.OfType<TimelineSelector>();

    /// <summary>Ends when the timeline does; then the cutscene is gone.</summary>
    public Task Play()
    {
        _source = new TaskCompletionSource();
        _module.SetAthletesVisible(_areRealMatchAthletesVisible);
        SceneObject.SetActive(true);

        // Nobody waits for the actors: each joins when it is ready, and the others play on without one who is missing.
        foreach (var selector in TimelineSelectors.ToArray())
        {
            Bind(selector).Forget();
        }

        return _source.Task;
    }

    protected override void ManagedAwake() => _player.Stopped += End;

    protected override void ManagedCleanup() => _source?.TrySetResult();

    private async Task Bind(TimelineSelector selector)
    {
        var actor = await selector.BindActor(_module, SceneObject);
        foreach (var track in selector.Bindings)
        {
            _player.Bind(track, actor);
        }
    }

    private void End()
    {
        if (_source is { } source)
        {
            foreach (var selector in TimelineSelectors)
            {
                selector.UnbindActor();
            }

            SceneObject.Destroy();
            source.TrySetResult();
        }
    }
}
