using System.Globalization;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Server;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>The cup after a match: still closed, on the way in, a new place in the table, or a prize of the last cup.</summary>
public sealed class MatchSummaryTournamentWidget : ClaimWidget
{
    private const float ReelSeconds = 2f;

    // As long as the bar takes.
    private const float FillSeconds = 0.7f;

    private static readonly string[] Cards = ["tournament_ineligible_card", "tournament_progress_card", "tournament_claim_card"];

    [ViewPart] private readonly GBShowProgressionCard _progressionCard = null!;
    [ViewPart] private readonly Label _progressRankText = null!;
    [ViewPart] private readonly States _prizes = null!;
    [ViewPart] private readonly Label _ineligibleGetPointsText = null!;
    [ViewPart] private readonly Label _ineligibleToJoinText = null!;
    [ViewPart] private readonly AnimatedSlider _ineligibleSlider = null!;
    [ViewPart] private readonly Label _oldPlaceText = null!;
    [ViewPart] private readonly TimerFlexField _timer = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    [ViewSetting] private readonly float _fadeoutStartDelay = 0.5f;
    private TournamentWidgetState _widgetStatus;
    private int _rewardsThreshold;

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
    public bool IsLocked => Data!.GetFieldData<bool>("tournament_locked_card");

    protected override SummaryCard ProgressionCard => _progressionCard;

    protected override int LeastCounted => IsOfLastCup ? 1 : base.LeastCounted;

    protected override string TriggerClaimed => IsOfLastCup ? "Hide" : base.TriggerClaimed;

    protected override string TriggerUnlock => "Hide";

    protected override bool WakesLocked => true;

    /// <summary>Whoever is still on the way in need not claim first.</summary>
    private bool IsThrough =>
        !HasClaimableRewards || _widgetStatus is TournamentWidgetState.NotEligible or TournamentWidgetState.JustQualified;

    public override void Populate(WidgetData data)
    {
        _widgetStatus = data.GetFieldData<TournamentWidgetState>("WidgetState");
        _rewardsThreshold = data.GetFieldData<int>("RewardsThreshold");
        base.Populate(data);
        _progressionCard.OnClaimButtonShownCallback += OnClaimButtonShown;
        OnActivationAnimationFinishedCallback += () =>
        {
            if (IsThrough && !IsOfLastCup)
            {
                OnTournamentAnimationsFinishedCallback?.Invoke();
            }
        };
        _infoButton.SceneObject.SetActive(false);
        ShowTimeLeft(data);
        switch (_widgetStatus)
        {
            case TournamentWidgetState.NotEligible or TournamentWidgetState.JustQualified:
                NotEligibleSetup(data.GetFieldData<int>("previousTournamentPoints"), data.GetFieldData<int>("currentTournamentPoints"));
                break;
            case TournamentWidgetState.InTournament:
                InTournamentSetup(data.GetFieldData<int>("previousRank"), data.GetFieldData<int>("currentRank"));
                break;
            case TournamentWidgetState.OldClaim:
                OldClaimSetup(data.GetFieldData<int>("claimedPlace"));
                break;
        }
    }

    public void InfoButtonCallbackSetup(Action openTournament)
    {
        _infoButton.SceneObject.SetActive(!IsOfLastCup);
        _infoButton.Clicked += openTournament;
    }

    /// <summary>Makes room for another card.</summary>
    public void TransitionToNextWidget(Action goOn) => StartRoutine(ActivateHideCardWithDelay(goOn));

    protected override void RequestClaim(string signature, string localPlacementId)
    {
        OnClaimCallback?.Invoke(signature, localPlacementId, OnClaimRewardsCompleted);
        SwitchOffClaim();
    }

    protected override void OnClaimRewardsCompleted()
    {
        base.OnClaimRewardsCompleted();
        if (_widgetStatus == TournamentWidgetState.InTournament && !HasClaimableRewards)
        {
            OnTournamentAnimationsFinishedCallback?.Invoke();
        }
    }

    protected override string GetState(WidgetData data) => Array.Find(Cards, data.GetFieldData<bool>) ?? "locked";

    protected override bool IsUnlocking(WidgetData data) => data.GetFieldData<bool>("isUnlockedNow");

    protected override List<List<FieldData>> GetClaims(WidgetData data) =>
        [.. (data.GetFieldData<List<CallToAction>>("allClaimables") ?? []).Select(
            claim => new List<FieldData> { new("claim_signature", claim.Signiature) })];

    private void ShowTimeLeft(WidgetData data)
    {
        var endsAt = data.GetFieldData<string>("endsAtString");
        _timer.SceneObject.Parent!.SetActive(endsAt is not null);
        _timer.OnEndText = data.GetFieldData<int>("currentRank") is > 0 and var place
            ? MatchSummaryTournamentWidgetMapper.ResultTextInsideTournament.Format(place)
            : MatchSummaryTournamentWidgetMapper.ResultTextOutsideTournament;
        _timer.Show(endsAt is null ? default : DateTimeOffset.Parse(endsAt, CultureInfo.InvariantCulture).UtcDateTime);
    }

    /// <summary>The points lead into the cup.</summary>
    private void NotEligibleSetup(int before, int now)
    {
        _ineligibleSlider.SetSliderValue(ShareOf(before));
        _ineligibleSlider.SetTargetValue(ShareOf(now));
        ShowWayIn(before);
        _progressionCard.OnAnimateCodeElements += () =>
            StartRoutine(ShowProgress(Count(before, now, ShowWayIn, FillSeconds, [_ineligibleSlider])));
    }

    private void InTournamentSetup(int before, int now)
    {
        ShowPlace(before > 0 ? before : now);
        var start = before > 0 ? before : MatchSummaryTournamentWidgetMapper.StartingRank;
        _progressionCard.OnPlayReelAnimation += () =>
            StartRoutine(ShowProgress(Count(start, now, ShowPlace, ReelSeconds, [], Ease.Linear)));
    }

    private void OldClaimSetup(int place)
    {
        _oldPlaceText.Text = place + Utils.GetOrdinal(place).RichText("size", "32");
        _progressionCard.OnAnimateCodeElements += SwitchProgressToClaimable;
    }

    private IEnumerator<Wait> ShowProgress(IEnumerator<Wait> count)
    {
        yield return Wait.For(count);
        SwitchProgressToClaimable();
    }

    private IEnumerator<Wait> ActivateHideCardWithDelay(Action goOn)
    {
        yield return Wait.Seconds(_fadeoutStartDelay);
        yield return Wait.For(ShownCard.Animator.PlayToEnd("Hide"));
        goOn();
    }

    private void ShowPlace(float place)
    {
        var rank = (int)MathF.Round(place);
        _progressRankText.Text = $"#{rank}";
        _prizes.Show(rank > _rewardsThreshold ? "outside" : "inside");
    }

    /// <summary>Counts down what is missing, to what the player is told in the end.</summary>
    private void ShowWayIn(float points)
    {
        var isThere = (int)points >= Data!.GetFieldData<int>("currentTournamentPoints");
        var left = Math.Max(Data.GetFieldData<int>("EligibilityThreshold") - (int)points, 0);
        _ineligibleGetPointsText.Text = isThere ? Data.GetFieldData<string>("ineligible_get_points_text") ?? string.Empty : $"Get {left}";
        _ineligibleToJoinText.Text = isThere ? Data.GetFieldData<string>("ineligible_to_join_text") ?? string.Empty : "To join";
    }

    private float ShareOf(int points) => points.ShareOf(Data!.GetFieldData<int>("EligibilityThreshold"));
}
