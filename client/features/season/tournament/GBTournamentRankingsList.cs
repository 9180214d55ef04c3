using System.Numerics;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>Rolls to the player's row. Where that is scrolled out of sight, a copy of it stands at that end.</summary>
public sealed class GBTournamentRankingsList : Component
{
    // A shorter table is all in sight.
    private const int FewRows = 4;

    // Of its own height, below the copy at the lower end.
    private const float StickyRowMargin = 0.05f;

    [ViewPart] private readonly ScrollView _leaderboardScrollView = null!;
    [ViewSetting] private readonly float _scrollToPlayerDuration = 0f;
    private IReadOnlyList<GBLeaderboardRow> _rankingRows = [];
    private GBLeaderboardRow? _stickyPlayerRow;
    private RectTransform? _playerRowRect;
    private Tween? _scroll;
    private bool _scrollToPlayerDone;

    private enum PlayerRowPosition
    {
        AboveViewPort = 0,
        BelowViewPort = 1,
        InView = 2,
    }

    /// <param name="rows">From the first place on.</param>
    /// <param name="stickyRow">The copy of the player's.</param>
    public void Setup(IReadOnlyList<GBLeaderboardRow> rows, GBLeaderboardRow? stickyRow)
    {
        (_rankingRows, _stickyPlayerRow) = (rows, stickyRow);
        stickyRow?.SceneObject.SetActive(false);
    }

    public void ScrollToPlayer(GBLeaderboardRow? playerRow)
    {
        if (playerRow is not null && _rankingRows.Count > FewRows)
        {
            _playerRowRect = playerRow.SceneObject.GetComponent<RectTransform>()!;
            World.Layout.Run();
            var target = Math.Clamp(_leaderboardScrollView.GetVerticalCenter(_playerRowRect), 0f, 1f);
            _scroll?.Kill();
            _scroll = World.Tweens.Value(
                _leaderboardScrollView.VerticalPosition,
                target,
                _scrollToPlayerDuration,
                position => _leaderboardScrollView.VerticalPosition = position).With(Ease.Linear).For(this).Then(Follow);
        }
    }

    protected override void Awake() => _leaderboardScrollView.PositionChanged += _ => KeepPlayerInView();

    private static (float Bottom, float Top) Ends(RectTransform rect) => (rect.Position.Y + rect.Rect.Y, rect.Position.Y + rect.Rect.Top);

    /// <summary>The table has rolled to the player's row. Before that a copy would take away what it rolls to.</summary>
    private void Follow()
    {
        _scrollToPlayerDone = true;
        KeepPlayerInView();
    }

    private void KeepPlayerInView()
    {
        if (_playerRowRect is null || _stickyPlayerRow is null || !_scrollToPlayerDone)
        {
            return;
        }

        var (row, window) = (Ends(_playerRowRect), Ends(_leaderboardScrollView.Viewport!));
        var position = row.Top > window.Top + 1f ? PlayerRowPosition.AboveViewPort
            : row.Bottom < window.Bottom - 1f ? PlayerRowPosition.BelowViewPort
            : PlayerRowPosition.InView;
        _stickyPlayerRow.SceneObject.SetActive(position != PlayerRowPosition.InView);
        var rect = _stickyPlayerRow.SceneObject.GetComponent<RectTransform>()!;
        var height = SceneObject.GetComponent<RectTransform>()!.Rect.Height;
        rect.AnchoredPosition = new Vector2(
            0f, position == PlayerRowPosition.BelowViewPort ? rect.Rect.Height * (1f + StickyRowMargin) - height : 0f);
    }
}
