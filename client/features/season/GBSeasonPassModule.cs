using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Client.Ui.Toolkit;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season;

/// <summary>The road of the season: a column for each level, a line as far as the player has come, and the bonus at its end.</summary>
public sealed class GBSeasonPassModule : GBScreen<ISeasonPassModuleInternal>
{
    private const float SecondsBetweenLocks = 0.07f;

    private readonly List<GBSeasonPassMilestone> _milestones = [];
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    [ViewPart] private readonly InnerPopup _infoPopup = null!;
    [ViewPart] private readonly Label _season = null!;
    [ViewPart] private readonly Label _rank = null!;
    [ViewPart] private readonly Label _nextRank = null!;
    [ViewPart] private readonly Label _xpProgress = null!;
    [ViewPart] private readonly Slider _progressSlider = null!;
    [ViewPart] private readonly Countdown _timer = null!;
    [ViewPart] private readonly ScrollView _scrollRect = null!;
    [ViewPart] private readonly Slider _wayBehind = null!;
    [ViewPart] private readonly Slider _milestoneSlider = null!;
    [ViewPart] private readonly ViewItem _milestoneTemplate = null!;
    [ViewPart] private readonly SceneObject _bonus = null!;
    [ViewPart] private readonly GBSeasonPassReward _reward = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly States _offer = null!;
    [ViewPart] private readonly Button _purchaseButton = null!;
    [ViewPart] private readonly InnerPopup _errorPurchasePopup = null!;
    [ViewPart] private readonly Button _errorPurchaseExit = null!;
    [ViewPart] private readonly Button _errorPurchaseTryAgain = null!;
    [ViewPart] private readonly BriefMessage _news = null!;
    [ViewPart] private readonly SceneObject _claimHint = null!;
    [ViewPart] private readonly SceneObject _joy = null!;
    private Details? _shown;

    // How far the player has come, in units from where the moving piece of the road begins.
    private float _reached;

    private string _descriptionFormat = string.Empty;

    /// <summary>Builds the column of a level, or shows how it stands now.</summary>
    public void PopulateLevel(int index, SeasonData season)
    {
        if (index == _milestones.Count)
        {
            _milestones.Add(Add<GBSeasonPassMilestone>(_milestoneTemplate));
        }

        _milestones[index].Populate(season.RewardsTrack[index], season.Details.IsPurchased);
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _descriptionFormat = _description.Text;
        _backButton.Clicked += _module.ExitScene;
        _infoButton.Clicked += () =>
        {
            _module.SetSettingsVisible(false);
            _infoPopup.Show();
        };
        _infoPopup.Hidden += () => _module.SetSettingsVisible(true);
        _scrollRect.PositionChanged += _ => ShowWayBehind();
        _timer.Ended += () => _module.Refresh().Forget();
        _purchaseButton.Clicked += BuySuperPass;
        _errorPurchaseExit.Clicked += _errorPurchasePopup.Hide;
        _errorPurchaseTryAgain.Clicked += _errorPurchasePopup.Hide;
        _errorPurchaseTryAgain.Clicked += BuySuperPass;
        SubscribeToEvent<SuperPassErrorEvent>(_ => _errorPurchasePopup.Show());
        SubscribeToEvent<PopulateSeasonPassEvent>(e =>
        {
            var ready = _milestones.Count(level => level.IsReady);
            Populate(e.Season, e.Bonus);
            if (_milestones.Count(level => level.IsReady) < ready)
            {
                _milestones.Find(level => level.IsReady)?.Focus();
            }

            _claimHint.SetActive(_milestones.Exists(level => level.IsReady) || (_bonus.IsActive && _reward.IsReady));
            ShowOffer(e.Season.Details, e.SuperPassPrice);
            Tell(e.Season);
        });
    }

    /// <summary>Whoever opens the popup on the way out does not lose the settings.</summary>
    protected override void ManagedCleanup() => _module.SetSettingsVisible(true);

    private void BuySuperPass() => _module.PurchaseSuperPass().Forget();

    private void Populate(SeasonData season, Bonus? bonus)
    {
        var (level, xp) = (season.Progression.Level, season.Progression.Xp);
        _state.Show(bonus?.Status ?? TrackStatus.Locked);
        _season.Text = $"season {season.Details.SeasonNumber}";
        _rank.Text = $"rank {level.Current}";
        _nextRank.Text = $"{level.Goal}";
        _xpProgress.Text = $"{xp.Current}/{xp.Goal}";
        _progressSlider.Value = season.Progression.Share;
        _timer.Show(season.Details.EndsAt);
        _bonus.SetActive(bonus is not null);
        if (bonus is not null)
        {
            _description.Text = _descriptionFormat.Format(xp.Goal);
            _reward.Populate(
                bonus.Packs[^1],
                bonus.Status,
                "season_pass_premium_0",
                whyLocked: "At the end of the road",
                _module.ClaimBonusReward);
        }

        for (var i = 0; i < season.RewardsTrack.Count; i++)
        {
            PopulateLevel(i, season);
        }

        _bonus.SiblingIndex = int.MaxValue;

        // The columns need their places before anything can be measured by them.
        World.Layout.Run();
        ShowWay(level.Current + season.Progression.Share);
    }

    private void ShowOffer(Details season, string? price)
    {
        _offer.Show(season.IsPurchased ? "purchased" : price is null ? "available" : "onSale");
        _purchaseButton.SceneObject.GetComponentInChildren<Label>(includeInactive: true)!.Text = price ?? string.Empty;
    }

    /// <summary>What is different since the player last looked.</summary>
    private void Tell(SeasonData season)
    {
        var (before, now) = (_shown, season.Details);
        _shown = now;
        if (before?.SeasonNumber != now.SeasonNumber)
        {
            ShowNextPrize(season.RewardsTrack);
            if (before is not null)
            {
                _news.Show();
            }
        }
        else if (now.IsPurchased && !before.IsPurchased)
        {
            StartRoutine(OpenPremiumPrizes());
        }
    }

    /// <summary>One lock after the other springs open, from the first level on.</summary>
    private IEnumerator<Wait> OpenPremiumPrizes()
    {
        _joy.SetActive(true);
        World.Tweens.PunchScale(_offer.SceneObject, 0.12f, 0.4f, swings: 1);
        InterfaceSound.Play("fanfare");
        _scrollRect.HorizontalPosition = 0f;
        _milestones.Find(level => level.IsReady)?.Focus();
        foreach (var milestone in _milestones.Where(milestone => !milestone.IsPremiumLocked))
        {
            milestone.CelebratePremium();
            yield return Wait.RealSeconds(SecondsBetweenLocks);
        }

        _joy.GetComponentInChildren<Effect>()!.Stop();
    }

    /// <summary>Lets the line on the road reach as far as the player has come.</summary>
    private void ShowWay(float levels)
    {
        var road = _milestoneSlider.SceneObject.GetComponent<RectTransform>()!;
        var (start, first, last) = (StartOf(road), _milestones[0].Place, _milestones[^1].Place);
        var spacing = (last - first) / Math.Max(_milestones.Count - 1, 1);
        road.OffsetMax += new Vector2(last - start - road.Size.X, 0f);

        // The way to the first level begins under the cards on the left, where the road comes in.
        var toFirst = first - start + _wayBehind.SceneObject.GetComponent<RectTransform>()!.Size.X;
        _reached = first - start + ((levels - 1f) * (levels < 1f ? toFirst : spacing));
        _milestoneSlider.Value = _reached / (last - start);
        ShowWayBehind();
    }

    /// <summary>The piece of the road that stands still goes on where the line on the moving one begins.</summary>
    private void ShowWayBehind()
    {
        var road = _milestoneSlider.SceneObject.GetComponent<RectTransform>()!;
        var behind = _wayBehind.SceneObject.GetComponent<RectTransform>()!;
        _wayBehind.Value = (StartOf(road) + _reached - StartOf(behind)) / behind.Size.X;
    }

    private static float StartOf(RectTransform line) => line.Position.X + line.Rect.X;

    private void ShowNextPrize(List<RewardsTrack> levels)
    {
        var next = levels.FindIndex(level => level.FreePrizes.Status is TrackStatus.Locked or TrackStatus.InProgress);
        var seen = next >= 0 ? _milestones[next].SceneObject : _bonus.IsActive ? _bonus : _milestones[^1].SceneObject;
        _scrollRect.JumpToHorizontalCenter(seen.GetComponent<RectTransform>()!);
        var ready = levels.FindLastIndex(level => level.FreePrizes.Status == TrackStatus.Unclaimed);
        _milestones[ready >= 0 ? ready : Math.Max(next, 0)].Focus();
    }
}
