using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Lobby;

/// <summary>The lobby's bets. It also presents new ones.</summary>
public sealed class GBBetView : BetsView
{
    // Whoever comes in is seen first.
    private const float EntrySeconds = 1.8f;

    [ViewSetting] private readonly float _titleStayDelay = 0.9f;
    [ViewSetting] private readonly float _newBetStayDelay = 1.6f;
    private NewBetViewData? _newBet;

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
        base.ManagedAwake();
        SubscribeToEvent<ShowNewBetsEvent>(e => Play(ShowNewBets(e.NewBets)));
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
        ShowBadges(areShown: true);
    }

    /// <summary>Something new is coming.</summary>
    private IEnumerator<Wait> ShowNewBetsNotificationPopup()
    {
        _betPopup.SceneObject.SetActive(true);
        _bubble.Show("newBets");
        yield return Wait.For(_betPopup.PlayToEnd("ShowFirst"));
        yield return Wait.Seconds(_titleStayDelay);
    }
}
