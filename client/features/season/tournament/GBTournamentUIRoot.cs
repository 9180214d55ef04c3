using Client.Core;
using Client.Core.Tools;
using Client.Platform.Analytics;
using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

public enum TournamentViewType
{
    Paytable = 0,
    Leaderboard = 1,
    Milestones = 2,
}

/// <summary>The pages of a cup. Who is not in yet only sees how to get in.</summary>
public sealed class GBTournamentUIRoot : GBScreen<ITournamentModuleInternal>
{
    [ViewPart] private readonly States _canvasGroup = null!;
    [ViewPart] private readonly SceneObject _screenBgParent = null!;
    [ViewPart] private readonly GBTournamentUINavigationButton _paytableNavigationButton = null!;
    [ViewPart] private readonly GBTournamentUINavigationButton _leaderboardNavigationButton = null!;
    [ViewPart] private readonly GBTournamentUINavigationButton _milestonesNavigationButton = null!;
    [ViewPart] private readonly Button _nextPageButton = null!;
    [ViewPart] private readonly GBPaytableTabView _gbPaytableTabView = null!;
    [ViewPart] private readonly GBLeaderboardTabView _gbLeaderboardTabView = null!;
    [ViewPart] private readonly SceneObject _leaderboardIconParent = null!;
    [ViewPart] private readonly GBMilestonesTabView _gbMilestonesTabView = null!;
    [ViewPart] private readonly Label _tournamentNameText = null!;
    [ViewPart] private readonly SceneObject _timeLeft = null!;
    [ViewPart] private readonly Label _timeLeftText = null!;
    private TournamentViewType _view;

    private GBTournamentUINavigationButton[] NavigationButtons =>
        [_paytableNavigationButton, _leaderboardNavigationButton, _milestonesNavigationButton];

    public void ChangeView(TournamentViewType viewType)
    {
        _view = viewType;
        _canvasGroup.Show(viewType);
        NavigationButtons[(int)viewType].Select();
        _module.OnTournamentsButtonClicked(viewType);
    }

    /// <summary>Notes that somebody's place in the table has been pressed.</summary>
    public void OnLeaderboardRankingClick(int place) =>
        _module.AnalyticsService.Track(new UiEventAnalyticEvent("tournament_leaderboard_ranking_click"));

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<InitTournamentRootUIEvent>(e => e.Source.EndWith(() => Init(e)).Forget());
        _nextPageButton.Clicked += () => NavigationButtons[((int)_view + 1) % NavigationButtons.Length].Click();
        foreach (var button in NavigationButtons)
        {
            button.Clicked += ChangeView;
            button.Refused += Refuse;
        }
    }

    private async Task Init(InitTournamentRootUIEvent cup)
    {
        var mode = TournamentModesSO.KindOf(cup.CurrentMode);
        _module.InstantiateScreenBackground(_screenBgParent, mode).Forget();
        var known = _module.GetModeData(mode);
        _tournamentNameText.Text = known?.TournamentName ?? cup.CurrentMode;
        ChangeView(_module.IsEligible ? TournamentViewType.Leaderboard : TournamentViewType.Paytable);
        _timeLeft.SetActive(cup.EndsIn is not null);
        if (cup.EndsIn is not null)
        {
            StartRoutine(CountDown(cup.EndsIn));
        }

        _gbPaytableTabView.Setup(cup.PaytableData, cup.Title, cup.Subtitle);
        if (_module.IsEligible)
        {
            _module.InstantiateScreenIcon(_leaderboardIconParent, mode).Forget();
            _gbMilestonesTabView.Setup(cup.MilestoneData?.Milestones, known?.TournamentSceneBannerImg);
            await _gbLeaderboardTabView.Setup(cup.LeaderboardData, OnLeaderboardRankingClick);
        }
    }

    private IEnumerator<Wait> CountDown(string end)
    {
        while (true)
        {
            var left = TimeUtils.GetTimeLeftToTarget(end, World.Clock);
            _timeLeftText.Text = left == "times up" ? "The tournament is over" : $"Ends in {left}";
            yield return Wait.RealSeconds(1f);
        }
    }

    private void Refuse(GBTournamentUINavigationButton locked)
    {
        NavigationButtons[(int)_view].Select();
        foreach (var other in NavigationButtons.Where(button => button != locked))
        {
            other.Hide();
        }
    }
}
