using Client.Core;
using Client.Features.Rewards;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>The table, with what each place wins.</summary>
public sealed class GBLeaderboardTabView : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly GBTournamentRankingsList _leaderboardRankingsList = null!;
    [ViewPart] private readonly ViewItem _leaderboardRowTemplate = null!;
    [ViewPart] private readonly ViewItem _leaderboardPlayerRowTemplate = null!;
    [ViewPart] private readonly Label _topXPlayersWinText = null!;

    /// <summary>Ends when all rows are there.</summary>
    /// <param name="standings">None for who is not in yet.</param>
    /// <param name="onRowClicked">Hears which place has been pressed.</param>
    public async Task Setup(Payload? standings, Action<int> onRowClicked)
    {
        foreach (var entry in standings?.Leaderboard ?? [])
        {
            await _module.TakeTurn();
            if (!this.IsAlive())
            {
                return;
            }

            var row = Add<GBLeaderboardRow>(entry.IsPlayer == true ? _leaderboardPlayerRowTemplate : _leaderboardRowTemplate);
            row.Initialize(entry, standings!, onRowClicked);
            if (entry.IsPlayer == true)
            {
                _leaderboardRankingsList.Setup(row);
                _leaderboardRankingsList.StickyPlayerRow.Initialize(entry, standings!, onRowClicked);
            }
        }

        _topXPlayersWinText.Text = standings?.Winners ?? string.Empty;
        _leaderboardRankingsList.ScrollToPlayer();
    }

    protected override void OnEnable() => _leaderboardRankingsList.ScrollToPlayer();
}

/// <summary>Somebody's place in the table.</summary>
public sealed class GBLeaderboardRow : BaseSceneBehaviour<ITournamentModuleInternal>, IPointerTarget
{
    [ViewPart("row")] private readonly States _state = null!;
    [ViewPart] private readonly Label _playerName = null!;
    [ViewPart] private readonly Label _tournamentPoints = null!;
    [ViewPart] private readonly Label _playerLeaderboardRanking = null!;
    [ViewPart] private readonly RawTexture _flag = null!;
    [ViewPart] private readonly ViewItem _prizeDisplay = null!;
    [ViewPart] private readonly Label? _toPrizeLabel;
    private Action? _onClicked;

    public void Initialize(LeaderboardEntry entry, Payload standings, Action<int> onClicked)
    {
        _onClicked = () => onClicked(entry.Place);
        _playerName.Text = entry.Nickname;
        _tournamentPoints.Text = $"{entry.Points}";
        _playerLeaderboardRanking.Text = $"{entry.Place}";
        _flag.Texture = _module.GetFlag(entry);
        _state.Show(entry.Place switch
        {
            1 => "first",
            2 => "second",
            3 => "third",
            _ => "other",
        });
        foreach (var prize in entry.Prizes)
        {
            _prizeDisplay.Create<GBPrizeDisplay>().Show(prize);
        }

        _toPrizeLabel?.SceneObject.Parent!.SetActive(standings.IsBehindPrizes(entry));
        _toPrizeLabel?.Text = $"{standings.PointsToPrize(entry):N0} points to place {standings.RewardsCount}";
    }

    public void OnPointerClick(PointerEvent touch) => _onClicked?.Invoke();
}
