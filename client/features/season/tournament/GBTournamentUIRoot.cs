using System.Globalization;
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
    [ViewPart] private readonly SceneObject _screenBgParent = null!;
    [ViewPart] private readonly GBTournamentUINavigationButton _paytableNavigationButton = null!;
    [ViewPart] private readonly GBTournamentUINavigationButton _leaderboardNavigationButton = null!;
    [ViewPart] private readonly GBTournamentUINavigationButton _milestonesNavigationButton = null!;
    [ViewPart] private readonly Button _nextPageButton = null!;

    /// <summary>Over the pages that don't say it themselves.</summary>
    [ViewPart] private readonly Label _cupName = null!;
    [ViewPart] private readonly GBPaytableTabView _gbPaytableTabView = null!;
    [ViewPart] private readonly GBLeaderboardTabView _gbLeaderboardTabView = null!;
    [ViewPart] private readonly SceneObject _leaderboardIconParent = null!;
    [ViewPart] private readonly GBMilestonesTabView _gbMilestonesTabView = null!;
    private TournamentViewType _view;
    private string _timeLeftText = string.Empty;

    private GBTournamentUINavigationButton[] NavigationButtons =>
        [_paytableNavigationButton, _leaderboardNavigationButton, _milestonesNavigationButton];

    public void ChangeView(TournamentViewType viewType)
    {
        _view = viewType;
        _gbPaytableTabView.SceneObject.SetActive(viewType == TournamentViewType.Paytable);
        _gbMilestonesTabView.SceneObject.SetActive(viewType == TournamentViewType.Milestones);
        _cupName.SceneObject.SetActive(viewType != TournamentViewType.Leaderboard);
        if (viewType == TournamentViewType.Leaderboard)
        {
            _gbLeaderboardTabView.SceneObject.SetActive(true);
        }
        else
        {
            _gbLeaderboardTabView.DisableThisView();
        }

        NavigationButtons[(int)viewType].Select();
        _module.OnTournamentsButtonClicked(viewType);
    }

    /// <summary>How long the cup still takes, as its pages say it. Empty when the server has not told.</summary>
    public string GetTimeLeft() => _timeLeftText;

    /// <summary>Tells analytics that a row of the table was pressed.</summary>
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
            button.Refused += () => NavigationButtons[(int)_view].Select();
        }
    }

    private async Task Init(InitTournamentRootUIEvent cup)
    {
        var mode = TournamentModesSO.KindOf(cup.CurrentMode);
        var known = _module.GetModeData(mode);
        _nextPageButton.SceneObject.SetActive(_module.IsEligible);
        _cupName.Text = known?.TournamentName ?? cup.CurrentMode;
        _module.InstantiateScreenBackground(_screenBgParent, mode).Forget();
        ChangeView(_module.IsEligible ? TournamentViewType.Leaderboard : TournamentViewType.Paytable);
        if (cup.EndsIn is not null)
        {
            StartRoutine(CountDown(DateTime.Parse(cup.EndsIn, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind)));
        }

        var table = Task.CompletedTask;
        if (_module.IsEligible)
        {
            table = _gbLeaderboardTabView.Setup(
                cup.LeaderboardData, _cupName.Text, GetTimeLeft, OnLeaderboardRankingClick);
            _module.InstantiateScreenIcon(_leaderboardIconParent, mode).Forget();
            _gbMilestonesTabView.Setup(cup.MilestoneData?.Milestones, GetTimeLeft, known?.TournamentSceneBannerImg);
        }

        _gbPaytableTabView.Setup(cup.PaytableData, GetTimeLeft, cup.Title, cup.Subtitle);
        await table;
    }

    private IEnumerator<Wait> CountDown(DateTime endsIn)
    {
        while (true)
        {
            _timeLeftText = TimeUtils.GetTimeLeftToTarget(endsIn, World.Clock) is var left and not "times up"
                ? $"Ends in {left}"
                : "The tournament is over";
            yield return Wait.RealSeconds(1f);
        }
    }
}

/// <summary>A page of the cup. As long as it is there, it says how long the cup still takes.</summary>
public abstract class GBTournamentTabView : BaseSceneBehaviour<ITournamentModuleInternal>
{
    private Func<string>? _getTimeLeft;
    private Routine? _timerRoutine;

    protected abstract Label TimerText { get; }

    protected void SetTimeSource(Func<string> getTimeLeft)
    {
        _getTimeLeft = getTimeLeft;
        ShowTimeLeft();
    }

    protected override void OnEnable()
    {
        StopRoutine(_timerRoutine);
        _timerRoutine = StartRoutine(CountDown());
    }

    private IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            ShowTimeLeft();
            yield return Wait.RealSeconds(1f);
        }
    }

    private void ShowTimeLeft()
    {
        TimerText.Text = _getTimeLeft?.Invoke() ?? string.Empty;
        TimerText.SceneObject.Parent!.SetActive(TimerText.Text.Length > 0);
    }
}
