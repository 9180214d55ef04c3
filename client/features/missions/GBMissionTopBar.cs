using Client.Core;
using Client.Ui.Screens;
using Client.Ui.Widgets.Fields;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>How far the chapter is, and when its time is over.</summary>
public sealed class GBMissionTopBar : BaseSceneBehaviour<IMissionModuleInternal>
{
    [ViewPart] private readonly SceneObject _root = null!;
    [ViewPart] private readonly List<SceneObject> _chapterContainers = [];
    [ViewPart] private readonly Label _chapterProgressTexts = null!;
    [ViewPart] private readonly SceneObject _endsIn = null!;
    [ViewPart] private readonly SceneObject _newIn = null!;
    [ViewPart] private readonly TimerFlexField _timerFlexFields = null!;
    [ViewPart] private readonly Button _tooltipButton = null!;
    [ViewPart] private readonly BriefMessage _tooltip = null!;

    protected override void ManagedAwake()
    {
        _tooltipButton.Clicked += _tooltip.Show;
        _timerFlexFields.Ended += _module.OnTimeOver;
        ShowChapter(null);
        SubscribeToEvent<SetMissionsSceneVisibilityEvent>(e => _root.SetActive(e.Visible));
        SubscribeToEvent<UpdateMissionTopBarEvent>(Show);
        SubscribeToEvent<DestroyQuestsRootEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<DestroyMissionTopBarEvent>(_ => SceneObject.Destroy());
    }

    private void Show(UpdateMissionTopBarEvent e)
    {
        ShowChapter(_chapterContainers[Math.Clamp(e.Chapter, 1, _chapterContainers.Count) - 1]);
        _chapterProgressTexts.Text = $"{e.Completed}/{e.Total}";
        _timerFlexFields.Show(e.EndsAt);
        _endsIn.SetActive(e.Completed != e.Total);
        _newIn.SetActive(e.Completed == e.Total);
    }

    private void ShowChapter(SceneObject? chapter) => _chapterContainers.ForEach(container => container.SetActive(container == chapter));
}
