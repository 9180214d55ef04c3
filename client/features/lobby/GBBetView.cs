using Client.Core;
using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>The bets beside the play button, and the bubble that says what a new one brings. After a match it stands there again.</summary>
public sealed class GBBetView : BaseSceneBehaviour<IBetChooser>
{
    // Whoever comes in is seen first.
    private const float EntrySeconds = 1.8f;

    [ViewSetting] private readonly float _titleStayDelay = 0.9f;
    [ViewSetting] private readonly float _newBetStayDelay = 1.6f;
    [ViewSetting] private readonly float _switchStayDelay = 0.8f;
    [ViewPart("bet")] private readonly List<Toggle> _bets = [];
    [ViewPart] private readonly Animator _betPopup = null!;
    [ViewPart] private readonly States _bubble = null!;
    [ViewPart] private readonly Label _betTitle = null!;
    [ViewPart] private readonly Label _betDescription = null!;
    [ViewPart] private readonly Label _betCondition = null!;
    private Routine? _popup;
    private IReadOnlyList<BetData> _offered = [];
    private NewBetViewData? _newBet;
    private int _chosen;

    /// <summary>The bubble turns: now it says the next new bet.</summary>
    [Operation]
    public void UpdateNewBet()
    {
        if (_newBet is { } bet)
        {
            UpdatePopupContent(bet);
        }
    }

    protected override void ManagedAwake()
    {
        _betPopup.SceneObject.SetActive(false);
        for (var i = 0; i < _bets.Count; i++)
        {
            var index = i;
            _bets[i].Clicked += () => Press(index);
        }

        SubscribeToEvent<UpdateBetVisualsEvent>(Show);
        SubscribeToEvent<ShowNewBetsEvent>(e => Play(ShowNewBets(e.NewBets)));
    }

    private static T Part<T>(Toggle bet, string name)
        where T : Component => bet.SceneObject.Find(name)!.GetComponentInChildren<T>(includeInactive: true)!;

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
            if (i < e.Bets.Count)
            {
                Fill(_bets[i], e.Bets[i]);
            }
        }

        MarkNewBets();
        _bets[e.SelectedIndex].IsOn = true;
        if (e.ShowBetPopup)
        {
            Play(ShowBetInfoPopup(new NewBetViewData(e.Selected)));
        }
        else
        {
            Play(null);
        }
    }

    private static void Fill(Toggle toggle, BetData bet)
    {
        Part<Label>(toggle, "title").Text = bet.Difficulty;
        Part<Label>(toggle, "cost").Text = $"{bet.ShownCost}";
        Part<Label>(toggle, "multiplier").Text = $"x{Math.Max(bet.Multiplier, 1)}";
        toggle.SceneObject.GetComponent<States>()!.Show(bet.ShownCost == 0 ? "free" : "paid");
    }

    /// <summary>What is still to be presented gets its badge afterwards.</summary>
    private void MarkNewBets()
    {
        var isPresented = !_offered.Any(bet => bet.IsNew);
        foreach (var (toggle, bet) in _bets.Zip(_offered))
        {
            toggle.SceneObject.Find("isNew")!.SetActive(isPresented && bet.IsNewNotification);
        }
    }

    private void Play(IEnumerator<Wait>? presentation)
    {
        _popup?.Stop();
        _betPopup.SceneObject.SetActive(false);
        _popup = presentation is null ? null : StartRoutine(presentation);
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

    private IEnumerator<Wait> ShowNewBets(IReadOnlyList<NewBetViewData> bets)
    {
        yield return Wait.Seconds(EntrySeconds);
        yield return Wait.For(ShowNewBetsNotificationPopup());
        foreach (var bet in bets)
        {
            _newBet = bet;
            yield return Wait.For(_betPopup.PlayToEnd("ShowNext"));
            yield return Wait.Seconds(_newBetStayDelay);
        }

        yield return Wait.For(_betPopup.PlayToEnd("HideLast"));
        _betPopup.SceneObject.SetActive(false);
        MarkNewBets();
    }

    /// <summary>Something new is coming.</summary>
    private IEnumerator<Wait> ShowNewBetsNotificationPopup()
    {
        _betPopup.SceneObject.SetActive(true);
        _bubble.Show("newBets");
        yield return Wait.For(_betPopup.PlayToEnd("ShowFirst"));
        yield return Wait.Seconds(_titleStayDelay);
    }

    private void UpdatePopupContent(NewBetViewData bet)
    {
        var isPractice = bet.Multiplier == 0;
        _bubble.Show(isPractice ? "practice" : "bet");
        _betTitle.Text = bet.MathType;
        (_betDescription.Text, _betCondition.Text) = isPractice
            ? ("Costs nothing, pays nothing", string.Empty)
            : ($"x{bet.Multiplier} ALL REWARDS", bet.OnlyWinsCount ? "only for a win" : "for a win");
    }
}
