using Client.Core.Animation;
using Client.Core.Tools;
using Client.Ui.Sound.Effects;
using Client.Ui.Widgets;
using Scene;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>Tells for some seconds how far a mission has come, and then what follows it.</summary>
public sealed class MissionProgressWidget : FlexWidget
{
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly Image _kind = null!;
    [ViewPart] private readonly Label _currentMissionProgressLabel = null!;
    [ViewPart] private readonly Label _nextMissionProgressLabel = null!;
    [ViewPart] private readonly ImageSizeFiller _currentMissionSlider = null!;
    [ViewSetting] private readonly float _showProgressionTime = 4f;
    [ViewSetting] private readonly float _newProgressionTime = 1.5f;
    [ViewSetting] private readonly float _sliderAnimationDuration = 2f;

    // The number follows when the bar is nearly there.
    [ViewSetting] private readonly float _progressionLabelChangeMomentPercentage = 0.7f;

    /// <summary>Of what is to be done, beside what is done.</summary>
    [ViewSetting] private readonly Color _targetTextColor;
    private Action? _onClickEvent;
    private Action? _onDestroyEvent;

    public int CurrentProgressionFrom => Data!.GetFieldData<int>("CurrentFromValue");

    public int CurrentProgressionTo => Data!.GetFieldData<int>("CurrentToValue");

    public int CurrentProgressionTarget => Data!.GetFieldData<int>("CurrentTargetValue");

    public int NextProgressionTarget => Data!.GetFieldData<int>("NextTargetValue");

    public bool IsNextMissionPresent => Data!.GetFieldData<bool>("IsNextMissionPresent");

    public float FromProgressFraction => CurrentProgressionFrom.ShareOf(CurrentProgressionTarget);

    public float ToProgressFraction => CurrentProgressionTo.ShareOf(CurrentProgressionTarget);

    public string? MissionId => (Data as TypedWidgetData<MissionProgressWidgetMapper.MappedPayload>)?.MappedPayload?.Current.Mission.ID;

    public override void Populate(WidgetData data)
    {
        data.AddField("FormattedCurrentMissionDescriptionComplete", MissionProgressWidgetMapper.Describe(data, ProgressionStatusEnum.Current));
        if (data.GetFieldData<bool>("IsNextMissionPresent"))
        {
            data.AddField("FormattedNextMissionDescriptionComplete", MissionProgressWidgetMapper.Describe(data, ProgressionStatusEnum.Next));
        }

        base.Populate(data);
        _kind.Sprite = data.GetFieldData<string>("MissionType") == "quest" ? "quests" : "drills";
    }

    public void SetClickAction(Action clicked) => _onClickEvent = clicked;

    /// <param name="showNext">Called when it has gone.</param>
    public void SetAtDestroyShowNext(Action showNext) => _onDestroyEvent = showNext;

    /// <summary>As the mission was before.</summary>
    public void SetupVariables()
    {
        _currentMissionSlider.SetFillAmount(FromProgressFraction);
        _currentMissionProgressLabel.Text = Count(CurrentProgressionFrom, CurrentProgressionTarget);
        _nextMissionProgressLabel.Text = Count(0, NextProgressionTarget);
    }

    public void StartAnimation() => StartRoutine(Play());

    public void OnAnimationHide()
    {
        _onDestroyEvent?.Invoke();
        SceneObject.Destroy();
    }

    protected override void Awake() => _button.Clicked += OnClick;

    private IEnumerator<Wait> Play()
    {
        _animator.SetBool("Show", value: true);
        yield return Wait.For(_animator.WaitForAnimationEnd("mission_progress_appear"));
        var untilLabel = _sliderAnimationDuration * _progressionLabelChangeMomentPercentage;
        World.Tweens
            .Value(FromProgressFraction, ToProgressFraction, _sliderAnimationDuration, _currentMissionSlider.SetFillAmount)
            .With(Ease.Linear).For(this);
        yield return Wait.Seconds(untilLabel);
        _currentMissionProgressLabel.Text = Count(CurrentProgressionTo, CurrentProgressionTarget);
        yield return Wait.Seconds(_showProgressionTime - untilLabel);
        if (IsNextMissionPresent)
        {
            _animator.SetTrigger("FlipNextMission");
            yield return Wait.Seconds(_newProgressionTime);
        }

        _animator.SetBool("Show", value: false);
        yield return Wait.For(_animator.WaitForAnimationEnd("mission_progress_hide"));
        OnAnimationHide();
    }

    private void OnClick() => _onClickEvent?.Invoke();

    /// <summary>As long as the numbers are small: of more, only the bar tells.</summary>
    private string Count(int done, int target) =>
        MissionProgress.IsLarge(target) ? string.Empty : $"{done}<color={_targetTextColor}>/{target}</color>";
}
