using Client.Core;
using Client.Server;
using Client.Ui.Screens.Errors;
using Scene.Objects;

namespace Tests.Client.Ui.Screens.Errors;

public sealed class NotEnoughEnergyTests
{
    [Theory]
    [InlineData("button", 1)]
    [InlineData("quitButton", 0)]
    public void Whoever_has_no_energy_left_gets_an_offer_or_goes_back(string pressed, int offers)
    {
        using var game = new TestClient().UntilStarted();
        var opened = 0;
        var errors = game.Module<IErrorUIModule>();
        game.Do(() => errors.ShowErrorPopUp(ServerErrors.NotEnoughEnergy, Open, timeout: 0f, buttonActive: false).Forget());
        var popup = Assert.Single(game.World.All<GBNotEnoughEnergyPopUp>());

        Assert.True(game.Press(popup, pressed));
        game.Until(() => !popup.IsAlive());
        game.Step();

        Assert.Equal(offers, opened);

        void Open()
        {
            opened++;
            errors.HideErrorPopUp(ServerErrors.NotEnoughEnergy);
        }
    }
}
