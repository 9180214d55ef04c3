using Client.Core;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Missions;

/// <summary>Where a match tells how missions move, also while a goal is celebrated: that often ends one.</summary>
public sealed class GBMissionUIRoot : BaseSceneBehaviour<IMissionModuleInternal>
{
    [ViewPart] private readonly CanvasGroup _canvasGroup = null!;
    [ViewPart] private readonly SceneObject _toasts = null!;
    private ViewTemplate _progressionTemplate = null!;
    private MissionProgressWidget? _displayedProgress;

    /// <summary>Only in a match: what is still told after it leads nowhere, and is no screen in front of others.</summary>
    public bool CanBePressed
    {
        set => _canvasGroup.IsInteractable = value;
    }

    protected override void ManagedAwake()
    {
        CanBePressed = false;
        SubscribeToEvent<InitMissionRootEvent>(e => _progressionTemplate = e.ProgressionTemplate);
        SubscribeToEvent<MissionProgressEvent>(Show);
        SubscribeToEvent<DestroyMissionWidgetsEvent>(DestroyWidgets);
    }

    private void Show(MissionProgressEvent e)
    {
        foreach (var data in e.WidgetData)
        {
            var widget = _progressionTemplate.Make(World, _toasts).GetComponent<MissionProgressWidget>()!;
            widget.Populate(data);

            // An early goal: what the kick-off has told of that mission is no longer true.
            foreach (var told in _toasts.GetComponentsInChildren<MissionProgressWidget>())
            {
                if (told != widget && told.MissionId == widget.MissionId && told.MissionId?.Length > 0)
                {
                    told.SceneObject.Destroy();
                }
            }

            _module.Initialize(widget);
            _displayedProgress = widget;
        }
    }

    private void DestroyWidgets(DestroyMissionWidgetsEvent e)
    {
        if (_displayedProgress.IsAlive())
        {
            _displayedProgress.SceneObject.Destroy();
            e.CompletionSource.TrySetResult();
        }

        _displayedProgress = null;
    }
}
