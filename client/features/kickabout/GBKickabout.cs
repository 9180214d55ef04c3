using Client.Core;
using Client.Features.Athletes;
using Client.Features.Summary;
using Client.Match.Bridge;
using Client.Ui.Toolkit;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Kickabout;

/// <summary>The picture before and after a match.</summary>
public sealed class GBKickabout : BaseSceneBehaviour<IKickaboutModuleInternal>
{
    private const float ResultSize = 92f;
    private const float ProgressDelay = 0.5f;

    [ViewPart]
    private readonly Label _title = null!;

    [ViewPart]
    private readonly Label _subtitle = null!;

    /// <summary>Nobody needs to be told twice which key passes.</summary>
    [ViewPart]
    private readonly SceneObject _controls = null!;

    [ViewPart]
    private readonly SceneObject _progress = null!;

    [ViewPart]
    private readonly Label _rankLabel = null!;

    [ViewPart]
    private readonly Label _gain = null!;

    [ViewPart]
    private readonly Label _pointsLabel = null!;

    [ViewPart]
    private readonly AnimatedSlider _rankBar = null!;

    [ViewPart]
    private readonly Button _playButton = null!;

    [ViewPart]
    private readonly FigureView _figure = null!;

    [ViewPart]
    private readonly Button _seasonButton = null!;

    [ViewPart("bet")]
    private readonly List<Toggle> _bets = [];

    public void ShowBets()
    {
        for (var i = 0; i < _bets.Count; i++)
        {
            _bets[i].SceneObject.SetActive(i < _module.Bets.Count);
            if (i < _module.Bets.Count)
            {
                Fill(_bets[i], _module.Bets[i]);
                _bets[i].IsOn = i == _module.ChosenBet;
            }
        }
    }

    protected override void ManagedAwake()
    {
        ShowResult(_module.LastMatch);
        ShowProgress(_module.LastProgress);
        ShowStar(_module.LastMatch).Forget();
        ShowBets();
        for (var i = 0; i < _bets.Count; i++)
        {
            var index = i;
            _bets[i].Clicked += () => _module.ChosenBet = index;
        }

        _seasonButton.Clicked += _module.OpenSeasonPass;
        _playButton.Clicked += () =>
        {
            _playButton.IsInteractable = false;
            _module.Play().Forget();
        };
    }

    private static void Fill(Toggle toggle, Bet bet)
    {
        toggle.SceneObject.Find("title")!.GetComponent<Label>()!.Text = bet.Name;
        toggle.SceneObject.Find("cost")!.GetComponent<Label>()!.Text = $"{bet.Energy}";
        toggle.SceneObject.Find("multiplier")!.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"×{bet.Multiplier}";
        toggle.SceneObject.GetComponent<States>()!.Show(bet.Energy > 0 ? "paid" : "free");
    }

    private void ShowResult(LastMatch? last)
    {
        if (last is null)
        {
            return;
        }

        _title.Text = last.Result switch
        {
            MatchResult.HomeWin => "You win!",
            MatchResult.AwayWin => "You lose",
            _ => "A draw",
        };
        if (last.Result != MatchResult.HomeWin)
        {
            _title.Color = Theme.Shared.Color("cream");
        }

        _subtitle.Text = $"{last.HomeScore} : {last.AwayScore}";
        _subtitle.FontSize = ResultSize;
        _controls.SetActive(false);
    }

    private void ShowProgress(RankProgress? progress)
    {
        _progress.SetActive(progress is not null);
        if (progress is null)
        {
            return;
        }

        _rankLabel.Text = $"Rank {progress.Rank}";
        _gain.Text = progress.Before is { } before ? $"{progress.Points - before:+0;-0;0} points" : "New rank!";
        _pointsLabel.Text = $"{progress.Points} / {progress.Goal}";

        // Seen moving, it is a step forward; standing there, it is a number.
        var goal = Math.Max(progress.Goal, 1f);
        _rankBar.SetSliderValue((progress.Before ?? 0) / goal);
        _rankBar.AnimateToSpecificValueTween(progress.Points / goal).After(ProgressDelay);
    }

    private async Task ShowStar(LastMatch? last)
    {
        await _module.ShowStar(_figure.SceneObject.InstanceId);
        if (last is not null && _figure.Figure?.GetComponent<GBMetaAthlete>() is { } star)
        {
            star.Play(last.Result switch { MatchResult.HomeWin => "Win", MatchResult.AwayWin => "Defeat", _ => "Draw" });
        }
    }
}
