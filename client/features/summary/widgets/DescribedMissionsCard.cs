using Client.Features.Missions;
using Client.Features.Rewards;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>How far a mission is, its reward when it is done, and then the one that follows.</summary>
public abstract class DescribedMissionsCard(string nextTitle, string allDone) : ClaimCard<DescribedMissionsPayload>
{
    private const float CountSeconds = 0.5f;
    private const float SlideSeconds = 0.35f;

    [ViewPart] private readonly Label _currentDescription = null!;
    [ViewPart] private readonly PrizeLine _currentPrizes = null!;
    [ViewPart] private readonly Label _currentProgressLabel = null!;
    [ViewPart] private readonly Slider _currentProgressSlider = null!;
    [ViewPart] private readonly SceneObject _multiplierObj = null!;
    [ViewPart] private readonly Label _multiplierLabel = null!;
    [ViewPart] private readonly SceneObject _leaguePointsObject = null!;
    [ViewPart] private readonly Label _leaguePointsLabel = null!;
    [ViewPart] private readonly Label _claimDescription = null!;
    [ViewPart] private readonly PrizeLine _claimHelperWidget = null!;
    [ViewPart] private readonly Label _nextTitle = null!;
    [ViewPart] private readonly Label _nextDescription = null!;
    [ViewPart] private readonly SceneObject _nextProgress = null!;
    [ViewPart] private readonly Label _nextProgressLabel = null!;
    [ViewPart] private readonly Slider _nextProgressSlider = null!;
    private DescribedMissionsPayload _missions = null!;
    private ProgressData? _progress;

    protected override void Show(DescribedMissionsPayload payload)
    {
        _missions = payload;
        SetUp(payload);
        var first = payload.First;
        _progress = first?.Progress;
        _currentDescription.Text = payload.Describe(first);
        _currentPrizes.Show(first?.Packs);
        var (hasGained, isOfPoints) = (_progress?.Gained > 0, _progress?.IsOfLeaguePoints == true);
        _multiplierObj.SetActive(hasGained && !isOfPoints);
        _leaguePointsObject.SetActive(hasGained && isOfPoints);
        _multiplierLabel.Text = $"X{_progress?.Gained}";
        _leaguePointsLabel.Text = $"{_progress?.Gained}";
        ShowAs(_progress, _currentProgressSlider, _currentProgressLabel);
        ShowDone(_progress?.From ?? 0);
        _nextProgress.SetActive(payload.Next is not null);
        if (payload.Next is not { Progress: var next })
        {
            (_nextTitle.Text, _nextDescription.Text) = (allDone, "All done");
            return;
        }

        (_nextTitle.Text, _nextDescription.Text) = (nextTitle, payload.Describe(payload.Next));
        ShowAs(next, _nextProgressSlider, _nextProgressLabel);
        _nextProgressLabel.Text = $"{next.From}/{next.Target}";
        _nextProgressSlider.Value = next.ShareOf(next.From);
    }

    protected override IEnumerator<Wait> ShowProgress()
    {
        if (_progress?.Gained > 0)
        {
            World.Tweens.PunchScale(SceneObject, 0.1f, 0.3f);
        }

        return Count(
            _progress?.From ?? 0, _progress?.To ?? 0, ShowDone, _progress?.UsesSlider == true ? SlideSeconds : CountSeconds);
    }

    protected override void Offer(PrizeClaim claim)
    {
        _claimDescription.Text = _missions.Describe(claim.Mission);
        _claimHelperWidget.Show(claim.Mission?.Packs);
    }

    private static void ShowAs(ProgressData? progress, Slider bar, Label number)
    {
        bar.SceneObject.SetActive(progress?.UsesSlider == true);
        number.SceneObject.SetActive(progress?.UsesSlider != true);
    }

    private void ShowDone(float done)
    {
        _currentProgressLabel.Text = $"{(int)done}/{_progress?.Target}";
        _currentProgressSlider.Value = _progress?.ShareOf(done) ?? 0f;
    }
}

public sealed class MatchSummaryDrillzWidget() : DescribedMissionsCard("Next drill", "New drills tomorrow");

/// <summary>A small card beside the result. Whoever comes with a quest is there in person, in place of its sign.</summary>
public sealed class MatchSummaryQuestsWidget() : DescribedMissionsCard("Next quest", "New quests next week")
{
    [ViewPart] private readonly NewcomerFrame _currentNewcomer = null!;
    [ViewPart] private readonly NewcomerFrame _claimNewcomer = null!;
    [ViewPart] private readonly NewcomerFrame _nextNewcomer = null!;

    protected override void Show(DescribedMissionsPayload payload)
    {
        base.Show(payload);
        ShowNewcomer(payload.First, _currentNewcomer);
        ShowNewcomer(payload.Next, _nextNewcomer);
    }

    protected override void Offer(PrizeClaim claim)
    {
        base.Offer(claim);
        ShowNewcomer(claim.Mission, _claimNewcomer);
    }

    private static void ShowNewcomer(MissionPayloadData? quest, NewcomerFrame frame)
    {
        var newcomer = quest?.Packs?.FindLast(pack => pack.Type == RewardType.Athlete)?.Athlete;
        frame.SceneObject.Parent!.Find("sign")!.SetActive(newcomer is null);
        frame.SceneObject.SetActive(newcomer is not null);
        if (newcomer is not null)
        {
            frame.Show(newcomer);
        }
    }
}
