using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Errors;

/// <summary>Offers more energy to whoever has none left for the match that was chosen.</summary>
public sealed class GBNotEnoughEnergyPopUp : BaseErrorPopup
{
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly Button _quitButton = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();

        // Whoever has shown it knows the way to more, and takes it away.
        _button.Clicked += () => _module.OnOkClick(CurrentErrorCode)?.Invoke();
        _quitButton.Clicked += () => _module.HideErrorPopUp(CurrentErrorCode);
    }
}
