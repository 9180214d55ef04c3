using Client.Features.Rewards;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>The table, with what each place wins.</summary>
public sealed class GBLeaderboardTabView : GBTournamentTabView
{
    [ViewPart] private readonly GBTournamentRankingsList _leaderboardRankingsList = null!;
    [ViewPart] private readonly ViewItem _leaderboardRowTemplate = null!;
    [ViewPart] private readonly ViewItem _leaderboardPlayerRowTemplate = null!;
    [ViewPart] private readonly Label _topXPlayersWinText = null!;
    [ViewPart] private readonly Label _leaderboardTimerText = null!;
    [ViewPart] private readonly Label _tournamentNameText = null!;
    private GBLeaderboardRow? _playerRow;

    protected override Label TimerText => _leaderboardTimerText;

    /// <summary>Ends when all rows are there.</summary>
    /// <param name="standings">None for who is not in yet.</param>
    /// <param name="tournamentName">What the cup is called.</param>
    /// <param name="getTimeLeft">Says how long it still takes.</param>
    /// <param name="onRowClicked">Hears which place has been pressed.</param>
    public async Task Setup(Payload? standings, string tournamentName, Func<string> getTimeLeft, Action<int> onRowClicked)
    {
        if (standings is not { Leaderboard.Count: > 0 })
        {
            return;
        }

        SetTimeSource(getTimeLeft);
        _tournamentNameText.Text = tournamentName;
        _topXPlayersWinText.Text = $"Top {standings.RewardsCount} places win";
        var rows = new List<GBLeaderboardRow>();
        GBLeaderboardRow? stickyRow = null;
        foreach (var entry in standings.Leaderboard)
        {
            await _module.TakeTurn();
            if (!this.IsAlive())
            {
                return;
            }

            if (entry.IsPlayer == true)
            {
                _playerRow = AddRow(_leaderboardPlayerRowTemplate);
                stickyRow = AddRow(_leaderboardPlayerRowTemplate, _leaderboardRankingsList.SceneObject);
            }

            rows.Add(entry.IsPlayer == true ? _playerRow! : AddRow(_leaderboardRowTemplate));

            GBLeaderboardRow AddRow(ViewItem template, SceneObject? parent = null)
            {
                var row = template.Create<GBLeaderboardRow>(parent);
                row.Initialize(entry, onRowClicked);
                return row;
            }
        }

        _leaderboardRankingsList.Setup(rows, stickyRow);
        _leaderboardRankingsList.ScrollToPlayer(_playerRow);
    }

    public void DisableThisView() => SceneObject.SetActive(false);

    protected override void OnEnable()
    {
        base.OnEnable();
        _leaderboardRankingsList.ScrollToPlayer(_playerRow);
    }
}

/// <summary>A player's row in the table.</summary>
public sealed class GBLeaderboardRow : Component, IPointerTarget
{
    [ViewPart("row")] private readonly States _state = null!;
    [ViewPart] private readonly Label _playerName = null!;
    [ViewPart] private readonly Label _tournamentPoints = null!;
    [ViewPart] private readonly Label _playerLeaderboardRanking = null!;
    [ViewPart] private readonly ViewItem _prizeDisplay = null!;
    private Action? _onClicked;

    public void Initialize(LeaderboardEntry entry, Action<int> onClicked)
    {
        _onClicked = () => onClicked(entry.Place);
        _playerName.Text = entry.Nickname;
        _tournamentPoints.Text = $"{entry.Points:N0}";
        _playerLeaderboardRanking.Text = $"{entry.Place}";
        _state.Show(entry.Place switch
        {
            1 => "first",
            2 => "second",
            3 => "third",
            _ => "other",
        });
        foreach (var prize in entry.Packs.SelectMany(pack => pack.Split()))
        {
            _prizeDisplay.Create<GBPrizeDisplay>().Show(prize);
        }
    }

    public void OnPointerClick(PointerEvent touch) => _onClicked?.Invoke();
}
