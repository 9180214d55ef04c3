using Client.Core;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>How far a mission is, its reward when it is done, and then the one that follows.</summary>
/// <param name="ids">What its values are called.</param>
/// <param name="scalePunchSize">How much the widget swells when the mission has come on.</param>
public abstract class MissionsWidget(MissionWidgetIds ids, float scalePunchSize) : ClaimWidget
{
    // As long as the bar takes.
    private const float SliderSeconds = 0.35f;

    [ViewPart] private readonly GBShowProgressionCard _progressionCard = null!;
    [ViewPart] private readonly SceneObject _multiplierObj = null!;
    [ViewPart] private readonly Label _multiplierLabel = null!;
    [ViewPart] private readonly SceneObject _leaguePointsObject = null!;
    [ViewPart] private readonly Label _leaguePointsLabel = null!;
    [ViewPart] private readonly Label _currentProgressLabel = null!;
    [ViewPart] private readonly AnimatedSlider _currentProgressSlider = null!;

    /// <summary>Over the bar, where a large number stands.</summary>
    [ViewPart] private readonly Label? _currentDone;
    [ViewPart] private readonly Label _nextProgressLabel = null!;
    [ViewPart] private readonly AnimatedSlider _nextProgressSlider = null!;
    [ViewSetting] private readonly float _labelProgressionAnimationDuration = 0.5f;
    [ViewSetting] private readonly Ease _animationEase = Ease.Out;
    [ViewSetting] private readonly float _scalePunchDuration = 0.3f;
    [ViewSetting] private readonly float _scalePunchSize = scalePunchSize;
    [ViewSetting] private readonly int _scalePunchVibrato = 10;
    [ViewSetting] private readonly float _scalePunchElasticity = 1f;
    private bool _currentHasSlider;
    private int _currentFromValue;
    private int _currentToValue;
    private int _currentTargetValue;
    private Action<string, string>? _onClaimClickAction;

    protected override SummaryCard ProgressionCard => _progressionCard;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _progressionCard.OnAnimateCodeElements += ShowProgress;
        _progressionCard.OnClaimButtonShownCallback += OnClaimButtonShown;
        _currentHasSlider = data.GetFieldData<bool>("current_uses_slider");
        (_currentFromValue, _currentToValue, _currentTargetValue) = ReadProgress(ids.Current);
        var gained = _currentToValue - _currentFromValue;
        _multiplierObj.SetActive(_multiplierObj.IsActive && gained != 0);
        _leaguePointsObject.SetActive(_leaguePointsObject.IsActive && gained != 0);
        (_multiplierLabel.Text, _leaguePointsLabel.Text) = ($"+{gained}", $"{gained}");
        _currentProgressSlider.SetSliderValue(_currentFromValue.ShareOf(_currentTargetValue));
        _currentProgressSlider.SetTargetValue(_currentToValue.ShareOf(_currentTargetValue));
        ShowDone(_currentFromValue);
        var (done, _, target) = ReadProgress(ids.Next);
        _nextProgressSlider.SetSliderValue(done.ShareOf(target));
        _nextProgressLabel.Text = $"{done}/{target}";

        (int From, int To, int Target) ReadProgress(MissionIds mission) => (
            data.GetFieldData<int>(mission.From),
            data.GetFieldData<int>(mission.To),
            data.GetFieldData<int>(mission.Target));
    }

    /// <param name="claim">Takes a prize: with its signature, and the place on the screen where it is to appear.</param>
    public void SetClaimCallback(Action<string, string> claim) => _onClaimClickAction = claim;

    /// <summary>The player has seen the prize.</summary>
    public void OnAfterClaim() => OnClaimRewardsCompleted();

    protected override void RequestClaim(string signature, string localPlacementId) => _onClaimClickAction?.Invoke(signature, localPlacementId);

    protected override void OnClaimRewardsCompleted()
    {
        _progressionCard.Animator.TrySetBool("HasNextReward", Data!.GetFieldData<bool>(ids.HasNext));
        base.OnClaimRewardsCompleted();
    }

    private void ShowProgress()
    {
        if (_currentToValue != _currentFromValue)
        {
            World.Tweens.PunchScale(SceneObject, _scalePunchSize, _scalePunchDuration, _scalePunchVibrato, _scalePunchElasticity);
        }

        var seconds = _currentHasSlider ? SliderSeconds : _labelProgressionAnimationDuration;
        StartRoutine(Count(_currentFromValue, _currentToValue, ShowDone, seconds, _currentProgressSlider, _animationEase));
    }

    private void ShowDone(float done)
    {
        _currentProgressLabel.Text = $"{(int)done}/{_currentTargetValue}";
        _currentDone?.Text = $"{(int)done}";
    }
}

public sealed class MatchSummaryDrillzWidget() : MissionsWidget(MatchSummaryDrillzWidgetMapper.Ids, scalePunchSize: 0.95f);

/// <summary>A small card beside the result. An athlete who can be won with a quest stands in the place of its sign.</summary>
public sealed class MatchSummaryQuestsWidget() : MissionsWidget(MatchSummaryQuestsWidgetMapper.Ids, scalePunchSize: 0.1f)
{
    [ViewPart] private readonly SceneObject _currentAthleteRendererContainer = null!;
    [ViewPart] private readonly SceneObject _claimAthleteRendererContainer = null!;
    [ViewPart] private readonly SceneObject _nextAthleteRendererContainer = null!;
    private IAthleteUIRendererModule? _renderer;

    public void SetupAthletes(IAthleteUIRendererModule renderer)
    {
        _renderer = renderer;
        ShowAthlete(Data!.Fields, "CurrentAthleteRewardID", _currentAthleteRendererContainer);
        ShowAthlete(Data.Fields, "NextAthleteRewardID", _nextAthleteRendererContainer);
    }

    protected override void PopulateClaimableReward(List<FieldData> claim)
    {
        base.PopulateClaimableReward(claim);
        ShowAthlete(claim, "CurrentAthleteRewardID", _claimAthleteRendererContainer);
    }

    private void ShowAthlete(List<FieldData> fields, string id, SceneObject frame)
    {
        if (fields.Find(field => field.Id == id)?.Token is string athlete)
        {
            _renderer?.RequestRenderedAthlete(athlete, frame.InstanceId, ScreensWithAthletes.EmsQuests).Forget();
        }
    }
}
