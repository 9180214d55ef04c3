using Client.Core;
using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>The bets in a row beside the play button, and a bubble that says what another choice brings.</summary>
public abstract class BetsView : BaseSceneBehaviour<IBetChooser>
{
    [ViewPart] protected readonly Animator _betPopup = null!;
    [ViewPart] protected readonly States _bubble = null!;
    [ViewSetting] private readonly float _switchStayDelay = 0.8f;
    [ViewPart("bet")] private readonly List<Toggle> _bets = [];
    [ViewPart] private readonly Label _betTitle = null!;
    [ViewPart] private readonly Label _betDescription = null!;
    private Routine? _popup;
    private IReadOnlyList<BetData> _offered = [];
    private int _chosen;

    protected override void ManagedAwake()
    {
        _betPopup.SceneObject.SetActive(false);
        for (var i = 0; i < _bets.Count; i++)
        {
            var index = i;
            _bets[i].Clicked += () => Press(index);
        }

        SubscribeToEvent<UpdateBetVisualsEvent>(Show);
    }

    /// <summary>Gives the bubble something to say in place of what it was saying.</summary>
    protected void Play(IEnumerator<Wait>? presentation)
    {
        _popup?.Stop();
        _betPopup.SceneObject.SetActive(false);
        _popup = presentation is null ? null : StartRoutine(presentation);
    }

    protected void UpdatePopupContent(NewBetViewData bet)
    {
        _bubble.Show("bet");
        (_betTitle.Text, _betDescription.Text) = (bet.MathType, $"x{bet.Multiplier} ALL REWARDS");
    }

    protected void ShowBadges(bool areShown)
    {
        foreach (var (toggle, bet) in _bets.Zip(_offered))
        {
            toggle.SceneObject.Find("isNew")!.SetActive(areShown && bet.IsNewNotification);
        }
    }

    private static T Part<T>(Toggle bet, string name)
        where T : Component => bet.SceneObject.Find(name)!.GetComponentInChildren<T>(includeInactive: true)!;

    private static void Fill(Toggle toggle, string title, int energyCost, int multiplier, FreeMatches? freeMatches)
    {
        var shownCost = freeMatches is { Amount: > 0 } ? 0 : energyCost;
        Part<Label>(toggle, "title").Text = title;
        Part<Label>(toggle, "cost").Text = $"{shownCost}";
        Part<Label>(toggle, "multiplier").Text = $"x{Math.Max(multiplier, 1)}";
        toggle.SceneObject.GetComponent<States>()!.Show(shownCost == 0 ? "free" : "paid");
    }

    /// <summary>A press on the chosen bet steps on to the next one.</summary>
    private void Press(int index)
    {
        if (index == _chosen)
        {
            _module.ChangeBet(showPopup: true);
        }
        else
        {
            _module.ChooseBet(index);
        }
    }

    private void Show(UpdateBetVisualsEvent e)
    {
        (_offered, _chosen) = (e.Bets, e.SelectedIndex);
        for (var i = 0; i < _bets.Count; i++)
        {
            _bets[i].SceneObject.SetActive(i < e.Bets.Count);
            if (i != _chosen && e.Bets.ElementAtOrDefault(i) is { } other)
            {
                Fill(_bets[i], other.Difficulty, other.Energy, other.Multiplier, other.FreeMatches);
            }
        }

        foreach (var (toggle, bet) in _bets.Zip(e.Bets))
        {
            toggle.IsInteractable = !e.SkipsPractice || bet.Type != BetType.PracticeMatch;
        }

        Fill(_bets[_chosen], e.MathType, e.EnergyCost, e.Multiplier, e.FreeMatches);
        _bets[_chosen].IsOn = true;
        ShowBadges(e.ShowNotification);
        Play(e.ShowBetPopup ? ShowBetInfoPopup(new NewBetViewData(e.Selected)) : null);
    }

    private IEnumerator<Wait> ShowBetInfoPopup(NewBetViewData bet)
    {
        _betPopup.SceneObject.SetActive(true);
        UpdatePopupContent(bet);
        yield return Wait.For(_betPopup.PlayToEnd("ShowSwitchBet"));
        yield return Wait.Seconds(_switchStayDelay);
        yield return Wait.For(_betPopup.PlayToEnd("HideSwitchBet"));
        _betPopup.SceneObject.SetActive(false);
    }
}
