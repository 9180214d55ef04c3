using Client.Ui.Screens;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Purchasing;

/// <summary>A purchase did not go through. The player goes back, or tries again.</summary>
public sealed class PurchaseErrorPopup : InnerPopup
{
    [ViewPart] private readonly Button _errorPurchaseExit = null!;
    [ViewPart] private readonly Button _errorPurchaseTryAgain = null!;

    /// <summary>The player wants to try again.</summary>
    public event Action? TriedAgain;

    protected override void Awake()
    {
        base.Awake();
        _errorPurchaseExit.Clicked += Hide;
        _errorPurchaseTryAgain.Clicked += () =>
        {
            Hide();
            TriedAgain?.Invoke();
        };
    }
}
