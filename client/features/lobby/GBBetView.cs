using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Lobby;

/// <summary>The lobby's bet. It also presents new ones.</summary>
public sealed class GBBetView : BetView<ILobbyModuleInternal>
{
    [ViewSetting] private readonly float _titleStayDelay = 0.9f;
    [ViewSetting] private readonly float _newBetStayDelay = 1.6f;
    private NewBetViewData? _newBet;

    /// <summary>The bubble turns: now it says the next new bet.</summary>
    [Operation]
    public void UpdateNewBet()
    {
        if (_newBet is { } bet)
        {
            UpdatePopupContent(bet.MathType, bet.Multiplier);
            ShowPrice(bet.EnergyCost, bet.Multiplier);
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<ShowNewBetsEvent>(e => Play(ShowNewBets(e.NewBets)));
    }

    private IEnumerator<Wait> ShowNewBets(IReadOnlyList<NewBetViewData> bets)
    {
        yield return Wait.For(ShowNewBetsNotificationPopup());
        foreach (var bet in bets)
        {
            _newBet = bet;
            yield return Wait.For(_betPopup.PlayToEnd("ShowNext"));
            yield return Wait.Seconds(_newBetStayDelay);
        }

        ShowChosenPrice();
        yield return Wait.For(_betPopup.PlayToEnd("HideLast"));
        _betPopup.SceneObject.SetActive(false);
        _badge.SetActive(true);
    }

    /// <summary>Something new is coming.</summary>
    private IEnumerator<Wait> ShowNewBetsNotificationPopup()
    {
        _bubble.Show("newBets");
        yield return Wait.For(_betPopup.PlayToEnd("ShowFirst"));
        yield return Wait.Seconds(_titleStayDelay);
    }
}
