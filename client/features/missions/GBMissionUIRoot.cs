using Client.Core;
using Client.Core.Controllers;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Missions;

/// <summary>Where a match tells how missions move. It hides with everything else that lies over the pitch.</summary>
public sealed class GBMissionUIRoot : BaseSceneBehaviour<IMissionModuleInternal>
{
    [ViewPart] private readonly SceneObject _toasts = null!;
    private readonly List<MissionProgressWidget> _displayedProgress = [];
    private ViewTemplate _progressionTemplate = null!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<InitMissionRootEvent>(e => _progressionTemplate = e.ProgressionTemplate);
        SubscribeToEvent<MissionProgressEvent>(Show);
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<DestroyMissionWidgetsEvent>(DestroyWidgets);
    }

    private void Show(MissionProgressEvent e)
    {
        foreach (var data in e.WidgetData)
        {
            var widget = _progressionTemplate.Make(World, _toasts).GetComponent<MissionProgressWidget>()!;
            widget.Populate(data);
            _module.Initialize(widget);
            _displayedProgress.Add(widget);
        }
    }

    private void DestroyWidgets(DestroyMissionWidgetsEvent e)
    {
        foreach (var widget in _displayedProgress.Where(widget => widget.IsAlive()))
        {
            widget.SceneObject.Destroy();
            e.CompletionSource.TrySetResult();
        }

        _displayedProgress.Clear();
    }
}
