using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Features.Lobby;
using Client.Features.Rewards.Purchasing;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season;

/// <summary>What the server puts on the screen.</summary>
public abstract class SeasonPassComponentPlaceholder : GBBalance;

/// <summary>The gems that the player has.</summary>
public sealed class TopBarComponent : SeasonPassComponentPlaceholder;

/// <summary>The road of the season: a column for each level, a line as far as the player has come, and the bonus at its end.</summary>
public sealed class GBSeasonPassModule : GBScreen<ISeasonPassModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly Label _rank = null!;
    [ViewPart] private readonly Label _season = null!;
    [ViewPart] private readonly Label _xpProgress = null!;
    [ViewPart] private readonly Label _nextRank = null!;
    [ViewPart] private readonly Slider _progressSlider = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    [ViewPart] private readonly GBSeasonPassInfoPopup _infoPopup = null!;
    [ViewPart] private readonly ViewItem _milestoneTemplate = null!;
    [ViewPart] private readonly ScrollView _scrollRect = null!;
    [ViewPart] private readonly Slider _wayBehind = null!;
    [ViewPart] private readonly Slider _milestoneSlider = null!;
    [ViewPart] private readonly GBSeasonPassBonus _bonus = null!;
    [ViewPart] private readonly PurchaseErrorPopup _errorPurchasePopup = null!;
    private readonly List<GBSeasonPassMilestone> _milestones = [];

    // The season can end while its columns are still being made.
    private readonly InTurn _populations = new();

    // How far the player has come, in units from where the moving piece of the road begins.
    private float _reached;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _backButton.Clicked += _module.ExitScene;
        _infoButton.Clicked += _infoPopup.Show;
        _scrollRect.PositionChanged += _ => ShowWayBehind();
        _errorPurchasePopup.TriedAgain += () => _module.PurchaseSuperPass(retry: true).Forget();
        SubscribeToEvent<SuperPassErrorEvent>(_ => _errorPurchasePopup.Show());
        SubscribeToEvent<PopulateSeasonPassEvent>(e => e.Source.EndWith(() => _populations.Run(() => Populate(e))).Forget());
        SubscribeToEvent<SeasonPassRewardClaimedEvent>(FocusNextPrize);
        SubscribeToEvent<SeasonPassBonusClaimedEvent>(
            e => PopulateBonus(e.BonusData, e.CurrentXp, e.GoalXP, e.CurrentXp.ShareOf(e.GoalXP)));
    }

    private static float StartOf(RectTransform line) => line.Position.X + line.Rect.X;

    /// <summary>After a prize was claimed, puts the focus on the next one.</summary>
    private void FocusNextPrize(SeasonPassRewardClaimedEvent e)
    {
        // The road does not roll back to where it began as long as there is one further on.
        var prizes = SceneObject.GetComponentsInChildren<GBSeasonPassReward>().ToList();
        var claimed = prizes.FindIndex(prize => prize.IsPrizeOf(e));
        var others = prizes.Skip(claimed + 1).Concat(prizes.Take(claimed).Reverse()).Where(prize => prize.Answers);
        if (others.OrderByDescending(prize => prize.IsClaimable).FirstOrDefault() is { } next)
        {
            World.Input.Focus.Set(next.Button);
            if (World.Input.Focus.IsShown)
            {
                // The road goes on below the cards on the left.
                _scrollRect.BringIntoView(next.SceneObject.GetComponent<RectTransform>()!);
            }
        }
    }

    private async Task Populate(PopulateSeasonPassEvent season)
    {
        _season.Text = $"season {season.Season}";
        _rank.Text = $"rank {season.CurrentRank}";
        _nextRank.Text = $"{season.NextPassLevel}";
        PopulateBonus(season.BonusTrackData, season.CurrentXP, season.GoalXP, season.ProgressFraction);
        for (var i = 0; i < season.Milestones.Count; i++)
        {
            if (i == _milestones.Count)
            {
                await _module.TakeTurn();
                if (!this.IsAlive())
                {
                    return;
                }

                _milestones.Add(Add<GBSeasonPassMilestone>(_milestoneTemplate));
            }

            _milestones[i].Populate(season.Milestones[i], season.SuperPassPurchased);
        }

        _bonus.SceneObject.SiblingIndex = int.MaxValue;

        // The columns need their places before anything can be measured by them.
        World.Layout.Run();
        ShowWay(season.CurrentRank + season.ProgressFraction);
        ShowNextPrize();
    }

    /// <summary>What waits at the end of the road, and what the top bar says on the way there.</summary>
    private void PopulateBonus(SeasonPassBonusTrackData? bonus, int xp, int goalXp, float progress)
    {
        _state.Show(bonus?.Status ?? TrackStatus.Locked);
        _xpProgress.Text = $"{xp:N0}/{goalXp:N0}";
        _progressSlider.Value = progress;
        _bonus.Populate(bonus);
    }

    /// <summary>Lets the line on the road reach as far as the player has come.</summary>
    private void ShowWay(float levels)
    {
        var road = _milestoneSlider.SceneObject.GetComponent<RectTransform>()!;
        var (start, first, last) = (StartOf(road), _milestones[0].Center.Position.X, _milestones[^1].Center.Position.X);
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

    /// <summary>Rolls the road to the first level that is still to be reached.</summary>
    private void ShowNextPrize()
    {
        var next = _milestones.Find(milestone => milestone.FreeStatus is TrackStatus.Locked or TrackStatus.InProgress);
        var seen = next?.SceneObject ?? (_bonus.SceneObject.IsActive ? _bonus.SceneObject : _milestones[^1].SceneObject);
        _scrollRect.JumpToHorizontalCenter(seen.GetComponent<RectTransform>()!);

        // With nothing to claim, keys begin there, or before a bonus that is still to be won.
        var prizes = Prizes(SceneObject);
        var first = prizes.FindLast(prize => prize.IsClaimable) ?? Prizes(seen).LastOrDefault() ?? prizes.LastOrDefault();
        World.Input.Focus.Set(first?.Button);

        static List<GBSeasonPassReward> Prizes(SceneObject part) =>
            [.. part.GetComponentsInChildren<GBSeasonPassReward>().Where(prize => prize.Answers)];
    }
}
