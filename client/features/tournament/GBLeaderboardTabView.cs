using Client.Core;
using Client.Features.Rewards;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tournament;

/// <summary>The table. Where the player's row is scrolled out of sight, a copy of it stands at that end.</summary>
public sealed class GBLeaderboardTabView : BaseSceneBehaviour<ITournamentModuleInternal>
{
    private const float SecondsToPlayer = 0.6f;

    [ViewPart] private readonly Label _topXPlayersWinText = null!;
    [ViewPart] private readonly ScrollView _leaderboardScrollView = null!;
    [ViewPart] private readonly ViewItem _leaderboardRowTemplate = null!;
    [ViewPart] private readonly ViewItem _leaderboardPlayerRowTemplate = null!;
    [ViewPart] private readonly GBLeaderboardRow _stickyRowAbove = null!;
    [ViewPart] private readonly GBLeaderboardRow _stickyRowBelow = null!;
    private RectTransform? _playerRow;
    private Tween? _roll;
    private bool _isPlayerFound;

    public void Setup(StandingsPayload standings) => _topXPlayersWinText.Text = standings.Winners;

    public void Add(LeaderboardEntry entry, StandingsPayload standings)
    {
        var row = Add<GBLeaderboardRow>(entry.IsPlayer == true ? _leaderboardPlayerRowTemplate : _leaderboardRowTemplate);
        row.Initialize(entry, standings);
        if (entry.IsPlayer == true)
        {
            _playerRow = row.SceneObject.GetComponent<RectTransform>();
            _stickyRowAbove.Initialize(entry, standings);
            _stickyRowBelow.Initialize(entry, standings);
        }
    }

    public void ScrollToPlayer()
    {
        if (_playerRow is not null)
        {
            World.Layout.Run();
            var target = Math.Clamp(_leaderboardScrollView.GetVerticalCenter(_playerRow), 0f, 1f);
            _roll?.Kill();
            _roll = World.Tweens.Value(
                _leaderboardScrollView.VerticalPosition,
                target,
                SecondsToPlayer,
                position => _leaderboardScrollView.VerticalPosition = position).With(Ease.Linear).For(this).Then(FollowPlayer);
        }
    }

    protected override void OnEnable() => ScrollToPlayer();

    protected override void ManagedAwake() => _leaderboardScrollView.PositionChanged += _ => KeepPlayerInView();

    /// <summary>The table has rolled to the player's row. Before that a copy would take away what it rolls to.</summary>
    private void FollowPlayer()
    {
        _isPlayerFound = true;
        KeepPlayerInView();
    }

    private void KeepPlayerInView()
    {
        if (_playerRow is null || !_isPlayerFound)
        {
            return;
        }

        var (row, window) = (Ends(_playerRow), Ends(_leaderboardScrollView.Viewport!));
        _stickyRowAbove.SceneObject.SetActive(row.Top > window.Top + 1f);
        _stickyRowBelow.SceneObject.SetActive(row.Bottom < window.Bottom - 1f);
    }

    private static (float Bottom, float Top) Ends(RectTransform rect) => (rect.Position.Y + rect.Rect.Y, rect.Position.Y + rect.Rect.Top);
}

/// <summary>Somebody's place in the table.</summary>
public sealed class GBLeaderboardRow : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart("row")] private readonly States _state = null!;
    [ViewPart] private readonly Label _playerLeaderboardRanking = null!;
    [ViewPart] private readonly Label _playerName = null!;
    [ViewPart] private readonly Label _tournamentPoints = null!;
    [ViewPart] private readonly RawTexture _flag = null!;
    [ViewPart] private readonly ViewItem _prizeDisplay = null!;
    [ViewPart] private readonly Label? _toPrizeLabel;

    public void Initialize(LeaderboardEntry entry, StandingsPayload standings)
    {
        _playerLeaderboardRanking.Text = $"{entry.Place}";
        _playerName.Text = entry.Nickname;
        _tournamentPoints.Text = $"{entry.Points}";
        _flag.Texture = _module.GetFlag(entry);
        _state.Show(entry.Place switch
        {
            1 => "first",
            2 => "second",
            3 => "third",
            _ => "other",
        });
        foreach (var prize in PackedReward.Sort(entry.Packs))
        {
            _prizeDisplay.Create<GBPrizeDisplay>().Show(prize);
        }

        _toPrizeLabel?.SceneObject.Parent!.SetActive(entry.Place > standings.RewardsCount);
        _toPrizeLabel?.Text = $"{standings.PointsToPrize(entry):N0} points to place {standings.RewardsCount}";
    }
}
