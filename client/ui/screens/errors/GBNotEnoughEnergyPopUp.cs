using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Errors;

/// <summary>Offers more energy when the chosen match costs more than the player has.</summary>
public sealed class GBNotEnoughEnergyPopUp : BaseErrorPopup
{
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly Button _quitButton = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();

        // The caller of "ShowErrorPopUp" has given it the way to the shop, and hides the popup itself.
        _button.Clicked += () => _module.OnOkClick(CurrentErrorCode)?.Invoke();
        _quitButton.Clicked += () => _module.HideErrorPopUp(CurrentErrorCode);
    }
}
