using Client.Core.Tools;
using Client.Features.Rewards;
using Client.Ui.Sound.Effects;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>After a match: the bar and the number of a mission run up to where the match has brought them, then comes what follows it.</summary>
public sealed class MissionProgressionMatchEnd : FlexWidgetWithOnComplete
{
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly ImageSizeFiller _fillImage = null!;
    [ViewPart] private readonly Label _currentMissionDescriptionLabel = null!;
    [ViewPart] private readonly Label _nextMissionDescriptionLabel = null!;
    [ViewPart] private readonly GBRewardDisplay _rewardDisplay = null!;
    [ViewPart] private readonly SceneObject _caimableWidgetContainer = null!;
    [ViewPart] private readonly TimerFlexField _timerFlexField = null!;
    [ViewPart] private readonly SceneObject _locked = null!;
    [ViewPart] private readonly Label _lockedStateLabel = null!;
    [ViewSetting] private readonly float _initialPause = 2f;
    [ViewSetting] private readonly float _progressChangeTime = 1f;
    [ViewSetting] private readonly float _pauseBeforeChangingToNewMission = 0.5f;
    [ViewSetting] private readonly string _onIsLocked = string.Empty;
    [ViewSetting] private readonly string _onIsUnlocked = string.Empty;
    [ViewSetting] private readonly string _onBarFillStart = string.Empty;
    [ViewSetting] private readonly string _onBarFillEnd = string.Empty;
    private bool _isNextMissionPresent;
    private int _currentProgressionFrom;
    private int _currentProgressionTo;
    private int _currentProgressionTarget;
    private string _currentDescriptionShort = string.Empty;
    private PackedReward? _nextReward;
    private DateTime? _nextTime;

    public MissionProgressWidgetMapper.MappedPayload? Payload { get; private set; }

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        Payload = (data as TypedWidgetData<MissionProgressWidgetMapper.MappedPayload>)?.MappedPayload;
        SetupVariables();
        StartAnimation();
    }

    public void FillBar(float amount) => _fillImage.SetFillAmount(amount);

    public void DisplayReward(PackedReward reward)
    {
        _rewardDisplay.SceneObject.SetActive(true);
        _rewardDisplay.DisplayReward(reward);
    }

    public void HideReward() => _rewardDisplay.SceneObject.SetActive(false);

    /// <param name="reward">What the mission pays that follows.</param>
    public void SetNextReward(PackedReward reward) => _nextReward = reward;

    /// <param name="time">Until when the mission that follows can be done.</param>
    public void SetNextTimer(DateTime time) => _nextTime = time;

    public void SetClaimWidget(FlexWidget claimWidget)
    {
        var claim = claimWidget.SceneObject;
        claim.SetParent(_caimableWidgetContainer, keepWorldPose: false);
        (claim.Transform.LocalPosition, claim.Transform.LocalScale) = (default, System.Numerics.Vector3.One);
    }

    public void SetLocked()
    {
        Operations.Call(SceneObject, _onIsLocked);
        _locked.SetActive(true);
        _lockedStateLabel.Text = $"UNLOCK <color=#FFDC1E>RANK {Payload?.UnlockedAtRank}</color>";
    }

    public void SetUnlocked()
    {
        Operations.Call(SceneObject, _onIsUnlocked);
        _animator.SetTrigger("UnlockFeature");
    }

    /// <summary>Shows how missions of this kind open, when the player has just reached the rank for them.</summary>
    public Task AttemptUnlcokIfApplicable(int previousRank, int currentRank)
    {
        if (previousRank != currentRank && currentRank == Payload?.UnlockedAtRank)
        {
            SetUnlocked();
        }

        return Task.CompletedTask;
    }

    private void SetupVariables()
    {
        _isNextMissionPresent = Data!.GetFieldData<bool>("IsNextMissionPresent");
        _currentProgressionFrom = Data.GetFieldData<int>("CurrentFromValue");
        _currentProgressionTo = Data.GetFieldData<int>("CurrentToValue");
        _currentProgressionTarget = Data.GetFieldData<int>("CurrentTargetValue");
        _currentDescriptionShort = MissionProgressWidgetMapper.Describe(Data, ProgressionStatusEnum.Current);
        ShowDone(_currentProgressionFrom);
        if (_isNextMissionPresent)
        {
            _nextMissionDescriptionLabel.Text =
                $"{MissionProgressWidgetMapper.Describe(Data, ProgressionStatusEnum.Next)} 0/{Data.GetFieldData<int>("NextTargetValue")}";
        }
    }

    private void StartAnimation()
    {
        StopAllRoutines();
        StartRoutine(Play());
    }

    private IEnumerator<Wait> Play()
    {
        FillBar(_currentProgressionFrom.ShareOf(_currentProgressionTarget));
        yield return Wait.Seconds(_initialPause);

        Operations.Call(SceneObject, _onBarFillStart);
        var fill = World.Tweens
            .Value(_currentProgressionFrom, _currentProgressionTo, _progressChangeTime, ShowProgress).With(Ease.Linear).For(this);
        yield return Wait.Until(() => !fill.IsRunning);
        ShowProgress(_currentProgressionTo);
        Operations.Call(SceneObject, _onBarFillEnd);
        yield return Wait.Seconds(_pauseBeforeChangingToNewMission);

        if (_isNextMissionPresent)
        {
            _animator.SetTrigger("ShowNextMission");
            FillBar(0f);
            if (_nextTime is { } time)
            {
                _timerFlexField.Show(time);
            }
        }

        Complete();
        if (_nextReward is not null)
        {
            DisplayReward(_nextReward);
        }
    }

    private void ShowProgress(float done)
    {
        FillBar(_currentProgressionTarget > 0 ? done / _currentProgressionTarget : 0f);
        ShowDone((int)done);
    }

    private void ShowDone(int done) =>
        _currentMissionDescriptionLabel.Text = $"{_currentDescriptionShort} {done}/{_currentProgressionTarget}";
}
