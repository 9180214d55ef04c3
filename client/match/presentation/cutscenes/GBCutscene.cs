using Client.Core;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>A scene that plays from its beginning to its end, with the athletes that its selectors find.</summary>
public sealed class GBCutscene : BaseSceneBehaviour<ICutsceneModuleInternal>
{
    [ViewSetting] private readonly bool _areRealMatchAthletesVisible;
    [ViewPart] private readonly Timeline _player = null!;

    private TimelineSelector[] _timelineSelectors = [];
    private TaskCompletionSource? _source;

    protected override void ManagedAwake()
    {
        _timelineSelectors = [.. SceneObject.Components.OfType<TimelineSelector>()];
        SubscribeToEvent<PlayCutsceneEvent>(Play);
        _player.Stopped += End;
    }

    protected override void ManagedCleanup() => _source?.TrySetResult();

    private void Play(PlayCutsceneEvent cutscene)
    {
        if (cutscene.IsTaken || _source is not null || SceneObject.Name != cutscene.Name)
        {
            return;
        }

        // The scene does not wait for its actors: each joins when it is ready, and without one who is missing the others play on.
        foreach (var selector in _timelineSelectors)
        {
            Bind(selector).Forget();
        }

        _module.SetAthletesVisible(_areRealMatchAthletesVisible);
        (_source, cutscene.IsTaken) = (cutscene.Source, true);
        SceneObject.SetActive(true);
    }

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
            foreach (var selector in _timelineSelectors)
            {
                selector.UnbindActor();
            }

            SceneObject.Destroy();
            source.TrySetResult();
        }
    }
}
