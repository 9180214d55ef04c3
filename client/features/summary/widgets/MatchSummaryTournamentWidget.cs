using Client.Core.Animation;
using Client.Core.Tools;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>The cup after a match: still closed, on the way in, a new place in the table, or a prize of the last cup.</summary>
public sealed class MatchSummaryTournamentWidget : ClaimCard<TournamentProgression>
{
    // From there the place counts when there was none before.
    private const int StartingRank = 99;
    private const float SecondsToPlace = 2f;
    private const float SecondsToRead = 0.5f;

    [ViewPart] private readonly Label _progressRankText = null!;
    [ViewPart] private readonly States _prizes = null!;
    [ViewPart] private readonly Label _outsideRewardText = null!;
    [ViewPart] private readonly Label _ineligibleGetPointsText = null!;
    [ViewPart] private readonly Label _ineligibleToJoinText = null!;
    [ViewPart] private readonly Slider _wayInBar = null!;
    [ViewPart] private readonly Label _oldPlaceText = null!;
    [ViewPart] private readonly Countdown _timer = null!;
    [ViewPart] private readonly SceneObject _points = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    private TournamentProgression _cup = null!;

    public bool IsLocked => _cup.State == TournamentWidgetState.Locked;

    protected override int LeastCounted => IsOfLastCup ? 1 : base.LeastCounted;

    protected override string TriggerWhenAllIsTaken => IsOfLastCup ? "Hide" : base.TriggerWhenAllIsTaken;

    /// <summary>It is only there for the last cup's prizes, and goes with them.</summary>
    private bool IsOfLastCup => _cup.State == TournamentWidgetState.OldClaim;

    public void InfoButtonCallbackSetup(Action openTournament)
    {
        _infoButton.SceneObject.SetActive(!IsOfLastCup);
        _infoButton.Clicked += openTournament;
    }

    /// <summary>Makes room for another card.</summary>
    public void TransitionToNextWidget(Action goOn) => StartRoutine(MakeRoom(goOn));

    protected override void Show(TournamentProgression payload)
    {
        _cup = payload;
        _infoButton.SceneObject.SetActive(false);
        SetUp(
            StateOf(payload),
            payload.Locked?.UnlockAtRank ?? payload.Payload?.UnlockAtRank,
            isUnlocking: payload.Payload?.IsUnlockedNow == true,
            payload.Claims);
        var (place, points) = (payload.Main?.Place, payload.Main?.Points);
        _points.SetActive(points?.Gained > 0);
        _points.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"+ {points?.Gained}";
        ShowPlace(place?.Previous > 0 ? place.Previous.Value : place?.Current ?? 0);
        _outsideRewardText.Text = $"only top {payload.RewardsThreshold} win";
        ShowWayIn(payload.PreviousPoints);
        _oldPlaceText.Text = payload.Claim?.Claims is [{ Place: var last }, ..] ? WithOrdinal(last) : string.Empty;
        _timer.EndText = place?.Current > 0 ? $"you finished #{place.Current}" : "the tournament is over";
        _timer.SceneObject.Parent!.SetActive(payload.Payload?.Tournament is not null);
        _timer.Show(payload.Payload?.Tournament?.EndsAt ?? default);
    }

    protected override IEnumerator<Wait> ShowProgress() => _cup.Main switch
    {
        { Type: "pointsGained", Place: { Current: { } now } place } =>
            Count(place.Previous is > 0 and var before ? before : StartingRank, now, ShowPlace, SecondsToPlace, Ease.Linear),
        { Points.Current: { } now } => Count(_cup.PreviousPoints, now, ShowWayIn),
        _ => Enumerable.Empty<Wait>().GetEnumerator(),
    };

    private IEnumerator<Wait> MakeRoom(Action goOn)
    {
        yield return Wait.Seconds(SecondsToRead);
        yield return Wait.For(ShownCard.PlayToEnd("Hide"));
        goOn();
    }

    private static string StateOf(TournamentProgression cup) => cup.State switch
    {
        TournamentWidgetState.NotEligible => "notEligible",
        TournamentWidgetState.JustQualified => "justQualified",
        TournamentWidgetState.InTournament => "inTournament",
        TournamentWidgetState.OldClaim => "oldClaim",
        _ => "locked",
    };

    private static string WithOrdinal(int place) => place + Utils.GetOrdinal(place).RichText("size", "32");

    private void ShowPlace(float place)
    {
        var rank = (int)MathF.Round(place);
        _progressRankText.Text = $"#{rank}";
        _prizes.Show(_cup.RewardsThreshold == 0 ? "unknown" : rank > _cup.RewardsThreshold ? "outside" : "inside");
    }

    private void ShowWayIn(float points)
    {
        var threshold = _cup.Main?.EligibilityThreshold ?? 0;
        var left = threshold - (int)points;
        var isIn = left <= 0 && _cup.State == TournamentWidgetState.JustQualified;
        _ineligibleGetPointsText.Text = isIn ? "You're in!" : $"Get {Math.Max(left, 0)}";
        _ineligibleToJoinText.Text = isIn ? string.Empty : "To join";
        _wayInBar.Value = threshold > 0 ? points / threshold : 0f;
    }
}
