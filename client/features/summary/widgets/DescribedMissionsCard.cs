using Client.Features.Rewards;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>How far a mission is, its reward when it is done, and then the one that follows.</summary>
public abstract class DescribedMissionsCard(string nextTitle, string allDone) : ClaimCard<DescribedMissionsPayload>
{
    [ViewPart] private readonly Label _currentDescription = null!;
    [ViewPart] private readonly PrizeLine _currentPrizes = null!;
    [ViewPart] private readonly Label _currentProgressLabel = null!;
    [ViewPart] private readonly Slider _currentProgressSlider = null!;
    [ViewPart] private readonly SceneObject _multiplierObj = null!;
    [ViewPart] private readonly Label _multiplierLabel = null!;
    [ViewPart] private readonly Label _claimDescription = null!;
    [ViewPart] private readonly PrizeLine _claimHelperWidget = null!;
    [ViewPart] private readonly Label _nextTitle = null!;
    [ViewPart] private readonly Label _nextDescription = null!;
    [ViewPart] private readonly Label _nextProgressLabel = null!;
    [ViewPart] private readonly Slider _nextProgressSlider = null!;
    private DescribedMissionsPayload _missions = null!;

    protected override void Show(DescribedMissionsPayload payload)
    {
        _missions = payload;
        var isOpen = payload.Locked is null || payload.Current is not null;
        SetUp(isOpen ? "open" : "locked", payload.Locked, isUnlocking: isOpen && payload.Locked is not null, payload.Claims);
        _currentDescription.Text = payload.Describe(payload.Current);
        _currentPrizes.Show(payload.Current?.Packs);
        var gain = payload.Current?.Progress is { } progress ? progress.To - progress.From : 0;
        _multiplierObj.SetActive(gain > 0);
        _multiplierLabel.Text = $"+{gain}";
        ShowDone(payload.Current?.Progress.From ?? 0);
        _nextTitle.Text = payload.Next is null ? "All done" : nextTitle;
        _nextDescription.Text = payload.Next is null ? allDone : payload.Describe(payload.Next);
        _nextProgressLabel.Text = payload.Next is { Progress: var next } ? $"{next.To}/{next.Target}" : string.Empty;
        _nextProgressSlider.Value = payload.Next?.Progress is { } done ? done.ShareOf(done.To) : 0f;
    }

    protected override IEnumerator<Wait> ShowProgress() =>
        _missions.Current is { Progress: var progress } ? Count(progress.From, progress.To, ShowDone) : Enumerable.Empty<Wait>().GetEnumerator();

    protected override void Offer(PrizeClaim claim)
    {
        _claimDescription.Text = _missions.Describe(claim.Mission);
        _claimHelperWidget.Show(claim.Mission?.Packs);
    }

    private void ShowDone(float done)
    {
        var progress = _missions.Current?.Progress;
        _currentProgressLabel.Text = $"{(int)MathF.Round(done)}/{progress?.Target}";
        _currentProgressSlider.Value = progress?.ShareOf(done) ?? 0f;
    }
}

public sealed class MatchSummaryDrillzWidget() : DescribedMissionsCard("Next drill", "New drills tomorrow");

/// <summary>A small card beside the result.</summary>
public sealed class MatchSummaryQuestsWidget() : DescribedMissionsCard("Next quest", "New quests next week");
