using Client.Core;
using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>What the chosen bet costs and how much it counts, and a bubble that names it when the player steps on to another one.</summary>
public abstract class BetView<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    [ViewPart] protected readonly Animator _betPopup = null!;
    [ViewPart] protected readonly States _bubble = null!;
    [ViewPart] protected readonly SceneObject _badge = null!;
    [ViewSetting] private readonly float _switchStayDelay = 0.8f;
    [ViewPart] private readonly Label _energyCostLabel = null!;
    [ViewPart] private readonly SceneObject _energyCost = null!;
    [ViewPart] private readonly Label _betMultiplierLabel = null!;
    [ViewPart] private readonly SceneObject _nextBet = null!;
    [ViewPart] private readonly Label _popupTitleLabel = null!;
    [ViewPart] private readonly Label _popupDescriptionLabel = null!;
    private Routine? _popup;
    private UpdateBetVisualsEvent? _chosen;

    protected override void ManagedAwake()
    {
        _betPopup.SceneObject.SetActive(false);
        _badge.SetActive(false);
        SubscribeToEvent<UpdateBetVisualsEvent>(Show);
    }

    protected virtual int GetShownCost(UpdateBetVisualsEvent e) => e.EnergyCost;

    /// <summary>Gives the bubble something to say in place of what it was saying.</summary>
    protected void Play(IEnumerator<Wait> presentation)
    {
        _popup?.Stop();
        _betPopup.SceneObject.SetActive(true);
        _popup = StartRoutine(presentation);
    }

    /// <param name="title">What the match is called.</param>
    /// <param name="multiplier">0 for practice, which pays nothing.</param>
    protected void UpdatePopupContent(string title, int multiplier)
    {
        _bubble.Show("bet");
        (_popupTitleLabel.Text, _popupDescriptionLabel.Text) = (title, multiplier == 0 ? "NO REWARDS" : $"x{multiplier} ALL REWARDS");
    }

    /// <summary>On the button below the bubble.</summary>
    protected void ShowPrice(int energyCost, int multiplier)
    {
        _energyCost.SetActive(energyCost != 0);
        (_energyCostLabel.Text, _betMultiplierLabel.Text) = ($"{energyCost}", $"x{multiplier}");
    }

    protected void ShowChosenPrice()
    {
        if (_chosen is { } bet)
        {
            ShowPrice(GetShownCost(bet), bet.Multiplier);
        }
    }

    private void Show(UpdateBetVisualsEvent e)
    {
        _chosen = e;
        ShowChosenPrice();
        _badge.SetActive(e.ShowNotification);
        _nextBet.SetActive(e.HasOthers);
        if (e.ShowBetPopup)
        {
            Play(ShowBetInfoPopup(e));
        }
    }

    private IEnumerator<Wait> ShowBetInfoPopup(UpdateBetVisualsEvent e)
    {
        // Only practice never costs anything.
        UpdatePopupContent(e.MathType, e is { EnergyCost: 0, FreeMatches: null } ? 0 : e.Multiplier);
        yield return Wait.For(_betPopup.PlayToEnd("ShowSwitchBet"));
        yield return Wait.Seconds(_switchStayDelay);
        yield return Wait.For(_betPopup.PlayToEnd("HideSwitchBet"));
        _betPopup.SceneObject.SetActive(false);
    }
}
