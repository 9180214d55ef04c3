using Client.Core;
using Client.Ui.Screens;
using Scene.Views;

namespace Client.Features.Season;

/// <summary>Says how the season works. The button for the settings, which stands over everything, makes room for it.</summary>
public sealed class GBSeasonPassInfoPopup : BaseSceneBehaviour<ISeasonPassModuleInternal>
{
    [ViewPart] private readonly InnerPopup _innerPopup = null!;

    public void Show()
    {
        _module.SetSettingsVisible(false);
        _innerPopup.Show();
    }

    protected override void ManagedAwake() => _innerPopup.Hidden += () => _module.SetSettingsVisible(true);
}
