using Client.Features.Rewards;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>How far the drill is, its reward when it is done, and then the drill that follows.</summary>
public sealed class MatchSummaryDrillzWidget : ClaimCard<DrillzPayloadData>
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
    private DrillzPayloadData _drills = null!;

    protected override void Show(DrillzPayloadData payload)
    {
        _drills = payload;
        var isOpen = payload.Locked is null || payload.Current is not null;
        SetUp(isOpen ? "open" : "locked", payload.Locked, isUnlocking: isOpen && payload.Locked is not null, payload.Claims);
        _currentDescription.Text = payload.Describe(payload.Current);
        _currentPrizes.Show(payload.Current?.Packs);
        var gain = payload.Current?.Progress is { } progress ? progress.To - progress.From : 0;
        _multiplierObj.SetActive(gain > 0);
        _multiplierLabel.Text = $"+{gain}";
        ShowDone(payload.Current?.Progress.From ?? 0);
        _nextTitle.Text = payload.Next is null ? "All done" : "Next drill";
        _nextDescription.Text = payload.Next is null ? "New drills tomorrow" : payload.Describe(payload.Next);
        _nextProgressLabel.Text = payload.Next is { Progress: var next } ? $"{next.To}/{next.Target}" : string.Empty;
        _nextProgressSlider.Value = payload.Next?.Progress is { } done ? done.ShareOf(done.To) : 0f;
    }

    protected override IEnumerator<Wait> ShowProgress() =>
        _drills.Current is { Progress: var progress } ? Count(progress.From, progress.To, ShowDone) : Enumerable.Empty<Wait>().GetEnumerator();

    protected override void Offer(PrizeClaim claim)
    {
        _claimDescription.Text = _drills.Describe(claim.Mission);
        _claimHelperWidget.Show(claim.Mission?.Packs);
    }

    private void ShowDone(float done)
    {
        var progress = _drills.Current?.Progress;
        _currentProgressLabel.Text = $"{(int)MathF.Round(done)}/{progress?.Target}";
        _currentProgressSlider.Value = progress?.ShareOf(done) ?? 0f;
    }
}
