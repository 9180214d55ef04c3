using System.Globalization;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Server;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Animation;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;
using static Client.Features.Summary.Widgets.MatchSummaryTournamentWidgetMapper;

namespace Client.Features.Summary.Widgets;

/// <summary>The cup after a match: still closed, on the way in, a new place in the table, or a prize of the last cup.</summary>
public sealed class MatchSummaryTournamentWidget : ClaimWidget
{
    private const float ReelSeconds = 2f;

    private static readonly string[] Cards = [TournamentIneligibleCardId, TournamentProgressCardId, TournamentClaimCardId];

    [ViewPart] private readonly GBShowProgressionCard _progressionCard = null!;
    [ViewPart] private readonly Label _progressRankText = null!;
    [ViewPart] private readonly SceneObject _outsideRewardText = null!;
    [ViewPart] private readonly AnimatedSlider _ineligibleSlider = null!;
    [ViewPart] private readonly TimerFlexField _timer = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    [ViewSetting] private readonly float _fadeoutStartDelay = 0.5f;
    private TournamentWidgetState _widgetStatus;

    /// <summary>
    /// The player asks for a prize: with its signature, the place on the screen where it is to appear, and what goes on when it has been
    /// seen.
    /// </summary>
    public event Action<string, string, Action>? OnClaimCallback;

    /// <summary>It has told everything, and the last prize of a cup that goes on is claimed.</summary>
    public event Action? OnTournamentAnimationsFinishedCallback;

    /// <summary>It is only there for the last cup's prizes, and goes with them.</summary>
    public bool IsOfLastCup => _widgetStatus == TournamentWidgetState.OldClaim;

    /// <summary>Whether the lock is there to be seen, be it only to spring off.</summary>
    public bool IsLocked => Data!.GetFieldData<bool>(TournamentLockedCardId);

    protected override SummaryCard ProgressionCard => _progressionCard;

    protected override int LeastCounted => IsOfLastCup ? 1 : base.LeastCounted;

    protected override string TriggerClaimed => IsOfLastCup ? "Hide" : base.TriggerClaimed;

    protected override string TriggerUnlock => "Hide";

    protected override bool WakesLocked => true;

    public override void Populate(WidgetData data)
    {
        _widgetStatus = data.GetFieldData<TournamentWidgetState>(WidgetStateId);
        base.Populate(data);
        _progressionCard.OnClaimButtonShownCallback += OnClaimButtonShown;
        OnActivationAnimationFinishedCallback += FinishActivation;
        _infoButton.SceneObject.SetActive(_widgetStatus is TournamentWidgetState.NotEligible or TournamentWidgetState.InTournament);
        ShowTimeLeft(data.GetFieldData<string>(EndsAtStringId));
        NotEligibleSetup();
        InTournamentSetup();
    }

    public void InfoButtonCallbackSetup(Action openTournament) => _infoButton.Clicked += openTournament;

    /// <summary>From now on keys reach the button that opens the cup, too.</summary>
    public void LetKeysIn() => _infoButton.FocusRule = FocusRule.Normal;

    /// <summary>Makes room for another card.</summary>
    public void TransitionToNextWidget(Action goOn) => StartRoutine(ActivateHideCardWithDelay(goOn));

    protected override void Activate()
    {
        if (IsOfLastCup)
        {
            // It has no progress to show first.
            SwitchProgressToClaimable();
        }
        else
        {
            base.Activate();
        }
    }

    protected override void RequestClaim(string signature, string localPlacementId) =>
        OnClaimCallback?.Invoke(signature, localPlacementId, OnClaimRewardsCompleted);

    protected override void OnClaimRewardsCompleted()
    {
        base.OnClaimRewardsCompleted();
        if (_widgetStatus == TournamentWidgetState.InTournament && !HasClaimableRewards)
        {
            OnTournamentAnimationsFinishedCallback?.Invoke();
        }
    }

    protected override string GetState(WidgetData data) => Array.Find(Cards, data.GetFieldData<bool>) ?? "locked";

    protected override bool IsUnlocking(WidgetData data) => data.GetFieldData<bool>(IsUnlockedNowId);

    protected override List<List<FieldData>> GetClaims(WidgetData data) =>
        [.. (data.GetFieldData<List<CallToAction>>(AllClaimablesId) ?? []).Select(
            claim => new List<FieldData> { new("claim_signature", claim.Signiature) })];

    /// <summary>Only a cup in which the player takes part has prizes to claim before the summary goes on.</summary>
    private void FinishActivation()
    {
        _infoButton.SceneObject.SetActive(_infoButton.SceneObject.IsActive || _widgetStatus == TournamentWidgetState.JustQualified);
        if (!IsOfLastCup && (!HasClaimableRewards || _widgetStatus != TournamentWidgetState.InTournament))
        {
            OnTournamentAnimationsFinishedCallback?.Invoke();
        }
    }

    private void ShowTimeLeft(string? endsAt)
    {
        _timer.SceneObject.Parent!.SetActive(endsAt is not null);
        _timer.OnEndText = Data!.GetFieldData<int>(CurrentRankId) is > 0 and var place
            ? ResultTextInsideTournament.Format(place)
            : ResultTextOutsideTournament;
        _timer.Show(endsAt is null
            ? default
            : DateTime.Parse(endsAt, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal));
    }

    /// <summary>Shows the points that lead into the cup. Without a threshold, the player is in it already, and the bar is full.</summary>
    private void NotEligibleSetup()
    {
        var threshold = Data!.GetFieldData<int>(EligibilityThresholdId);
        _ineligibleSlider.SetSliderValue(ShareOf(PreviousTournamentPointsId));
        _ineligibleSlider.SetTargetValue(ShareOf(CurrentTournamentPointsId));
        _progressionCard.OnAnimateCodeElements += _ineligibleSlider.AnimateToTargetValue;

        float ShareOf(string points) => threshold == 0 ? 1f : Data.GetFieldData<int>(points).ShareOf(threshold);
    }

    private void InTournamentSetup()
    {
        var (previous, current) = (Data!.GetFieldData<int>(PreviousRankId), Data.GetFieldData<int>(CurrentRankId));
        var threshold = Data.GetFieldData<int>(RewardsThresholdId);
        ShowPlace(previous > 0 ? previous : current);
        _outsideRewardText.SetActive(false);
        _progressionCard.OnPlayReelAnimation += () => StartRoutine(PlayReelAnimation());

        IEnumerator<Wait> PlayReelAnimation()
        {
            var start = previous == 0 && current > 0 ? StartingRank : previous;
            yield return Wait.For(Count(start, current, ShowPlace, ReelSeconds, ease: Ease.Linear));
            _outsideRewardText.SetActive(threshold > 0 && threshold < current);
        }

        void ShowPlace(float place) => _progressRankText.Text = $"#{(int)MathF.Round(place)}";
    }

    private IEnumerator<Wait> ActivateHideCardWithDelay(Action goOn)
    {
        yield return Wait.Seconds(_fadeoutStartDelay);
        yield return Wait.For(ShownCard.Animator.PlayToEnd("Hide"));
        StopAllRoutines();
        goOn();
    }
}
