using Client.Core;
using Client.Ui.Components;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>How far the chapter is, when its time is over, and the way to the other room.</summary>
public sealed class GBMissionTopBar : ComponentPlaceholder<IMissionModuleInternal, MissionTopBar>
{
    [ViewPart] private readonly List<SceneObject> _chapterContainers = [];
    [ViewPart] private readonly Slider _chapterProgress = null!;
    [ViewPart] private readonly Label _chapterProgressTexts = null!;
    [ViewPart] private readonly SceneObject _endsIn = null!;
    [ViewPart] private readonly SceneObject _newIn = null!;
    [ViewPart] private readonly Countdown _timerFlexFields = null!;
    [ViewPart] private readonly Button _tooltipButton = null!;
    [ViewPart] private readonly BriefMessage _tooltip = null!;
    [ViewPart] private readonly BriefMessage _news = null!;
    [ViewPart] private readonly Button _drillsTab = null!;
    [ViewPart] private readonly Button _questsTab = null!;
    [ViewPart] private readonly States? _questsWay;
    [ViewPart] private readonly Label? _unlockRank;
    private MissionTopBar? _shown;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _tooltipButton.Clicked += _tooltip.Show;
        _drillsTab.Clicked += () => _module.OpenRoom(MissionType.Mission);
        _questsTab.Clicked += () => _module.OpenRoom(MissionType.Quest);
        _timerFlexFields.Ended += () => _module.Refresh().Forget();
    }

    protected override void Populate(MissionTopBar data)
    {
        var chapter = Math.Clamp(data.Saga.Chapter.Index, 1, _chapterContainers.Count) - 1;
        for (var i = 0; i < _chapterContainers.Count; i++)
        {
            _chapterContainers[i].SetActive(i == chapter);
        }

        var (completed, total) = data.Count;
        _chapterProgress.Value = total > 0 ? completed / (float)total : 0f;
        _chapterProgressTexts.Text = $"{completed}/{total}";
        _endsIn.SetActive(completed != total);
        _newIn.SetActive(completed == total);
        _timerFlexFields.Show(data.Saga.EndsAt);
        if (data.Asset == _shown?.Asset && data.Saga.EndsAt > _shown?.Saga.EndsAt)
        {
            _news.Show();
        }

        _shown = data;
        _questsTab.IsInteractable = _module.QuestsUnlockRank is null;
        _questsWay?.Show(_module.QuestsUnlockRank is null ? "open" : "locked");
        _unlockRank?.Text = $"Rank {_module.QuestsUnlockRank}";
    }
}
