using Client.Core;
using Client.Core.Tools;
using Client.Features.Lobby;
using Client.Ui.Screens;
using Client.Ui.Widgets.Fields;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>How far the chapter is, when its time is over, and the way to the other room.</summary>
public sealed class GBMissionTopBar : BaseSceneBehaviour<IMissionModuleInternal>
{
    [ViewPart] private readonly SceneObject _root = null!;
    [ViewPart] private readonly List<SceneObject> _chapterContainers = [];
    [ViewPart] private readonly Slider _chapterProgress = null!;
    [ViewPart] private readonly Label _chapterProgressTexts = null!;
    [ViewPart] private readonly SceneObject _endsIn = null!;
    [ViewPart] private readonly SceneObject _newIn = null!;
    [ViewPart] private readonly TimerFlexField _timerFlexFields = null!;
    [ViewPart] private readonly Button _tooltipButton = null!;
    [ViewPart] private readonly BriefMessage _tooltip = null!;
    [ViewPart] private readonly BriefMessage _news = null!;
    [ViewPart] private readonly Button _drillsTab = null!;
    [ViewPart] private readonly Button _questsTab = null!;
    [ViewPart] private readonly BadgeBehaviour _waitingNextDoor = null!;
    [ViewPart] private readonly States? _questsWay;
    [ViewPart] private readonly Label? _unlockRank;

    protected override void ManagedAwake()
    {
        _tooltipButton.Clicked += _tooltip.Show;
        _drillsTab.Clicked += () => _module.OpenRoom(MissionType.Mission);
        _questsTab.Clicked += () => _module.OpenRoom(MissionType.Quest);
        _timerFlexFields.Ended += () => _module.Refresh().Forget();
        SubscribeToEvent<SetMissionsSceneVisibilityEvent>(e => _root.SetActive(e.Visible));
        SubscribeToEvent<UpdateMissionTopBarEvent>(Show);
        SubscribeToEvent<DestroyQuestsRootEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<DestroyMissionTopBarEvent>(_ => SceneObject.Destroy());
    }

    private void Show(UpdateMissionTopBarEvent e)
    {
        var chapter = Math.Clamp(e.Chapter, 1, _chapterContainers.Count) - 1;
        for (var i = 0; i < _chapterContainers.Count; i++)
        {
            _chapterContainers[i].SetActive(i == chapter);
        }

        _chapterProgress.Value = e.Completed.ShareOf(e.Total);
        _chapterProgressTexts.Text = $"{e.Completed}/{e.Total}";
        _endsIn.SetActive(e.Completed != e.Total);
        _newIn.SetActive(e.Completed == e.Total);
        _timerFlexFields.Show(e.EndsAt);
        _waitingNextDoor.Populate(new Badge(e.WaitingNextDoor));
        if (e.IsNew)
        {
            _news.Show();
        }

        _questsTab.IsInteractable = _module.QuestsUnlockRank is null;
        _questsWay?.Show(_module.QuestsUnlockRank is null ? "open" : "locked");
        _unlockRank?.Text = $"Rank {_module.QuestsUnlockRank}";
    }
}
