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
            row.Initialize(entry, onRowClicked);
            if (entry.IsPlayer == true)
            {
                _leaderboardRankingsList.Setup(row);
                _leaderboardRankingsList.StickyPlayerRow.Initialize(entry, onRowClicked);
            }
        }

        _topXPlayersWinText.Text = standings is null ? string.Empty : $"Top {standings.RewardsCount} places win";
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
    [ViewPart] private readonly ViewItem _prizeDisplay = null!;
    private Action? _onClicked;

    public void Initialize(LeaderboardEntry entry, Action<int> onClicked)
    {
        _onClicked = () => onClicked(entry.Place);
        _playerName.Text = entry.Nickname;
        _tournamentPoints.Text = $"{entry.Points}";
        _playerLeaderboardRanking.Text = $"{entry.Place}";
        _state.Show(entry.Place switch
        {
            1 => "first",
            2 => "second",
            3 => "third",
            _ => "other",
        });
        foreach (var prize in entry.Packs)
        {
            _prizeDisplay.Create<GBPrizeDisplay>().Show(prize);
        }
    }

    public void OnPointerClick(PointerEvent touch) => _onClicked?.Invoke();
}
