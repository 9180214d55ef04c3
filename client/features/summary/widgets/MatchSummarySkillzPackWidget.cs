using Client.Features.Rewards;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>The way to the next skill pack, the pack when it is won, and the way to the one after it.</summary>
public sealed class MatchSummarySkillzPackWidget : ClaimCard<SkillzPackPayloadData>
{
    [ViewPart] private readonly Slider _animatedSlider = null!;
    [ViewPart] private readonly Image _pack = null!;
    [ViewPart] private readonly Label _packLabel = null!;
    [ViewPart] private readonly Label _currentTextLabel = null!;
    [ViewPart] private readonly Label _targetTextLabel = null!;
    [ViewPart] private readonly Image _claimPack = null!;
    [ViewPart] private readonly Image _nextPack = null!;
    [ViewPart] private readonly Label _nextPackLabel = null!;
    [ViewPart] private readonly SceneObject _nextProgress = null!;
    [ViewPart] private readonly Label _nextFrom = null!;
    [ViewPart] private readonly Label _nextTarget = null!;
    private SkillzPackPayloadData _packs = null!;

    protected override void Show(SkillzPackPayloadData payload)
    {
        _packs = payload;
        var isOpen = payload.Locked is null || payload.Current is not null;
        SetUp(isOpen ? "open" : "locked", payload.Locked, isUnlocking: isOpen && payload.Locked is not null, payload.Claims);
        ShowPack(payload.Current, _pack, _packLabel);
        ShowPack(payload.Next ?? payload.Current, _nextPack, _nextPackLabel);
        _targetTextLabel.Text = $"/ {payload.Current?.Progress.Target}";
        var next = (payload.Next ?? payload.Current)?.Progress;
        (_nextFrom.Text, _nextTarget.Text) = ($"{next?.To}", $"{next?.Target}");
        _nextProgress.SetActive(next is not null);
        if (next is null)
        {
            _nextPackLabel.Text = "All opened";
        }

        ShowDone(payload.Current?.Progress.From ?? 0);
    }

    protected override IEnumerator<Wait> ShowProgress() =>
        _packs.Current is { Progress: var progress } ? Count(progress.From, progress.To, ShowDone) : Enumerable.Empty<Wait>().GetEnumerator();

    protected override void Offer(PrizeClaim claim)
    {
        if (claim.Mission?.Packs is [var pack, ..])
        {
            _claimPack.Color = PrizeIcon.ColorOf(pack);
        }
    }

    private static void ShowPack(MissionPayloadData? mission, Image picture, Label name)
    {
        if (mission?.Packs is [var pack, ..])
        {
            picture.Color = PrizeIcon.ColorOf(pack);
            name.Text = $"{pack.GetPackRarity()} pack";
        }
    }

    private void ShowDone(float done)
    {
        _currentTextLabel.Text = $"{(int)MathF.Round(done)}";
        _animatedSlider.Value = _packs.Current?.Progress.ShareOf(done) ?? 0f;
    }
}
