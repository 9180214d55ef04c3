using Client.Features.Lobby;
using Client.Features.Rewards.Shop;
using Client.Ui.Screens.Errors;

namespace Tests.Client.Ui.Screens.Errors;

public sealed class ConnectionTests
{
    [Fact]
    public void Without_a_server_the_player_stays_in_the_lobby_and_knows_why()
    {
        using var game = new TestClient().UntilStarted();
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
        game.StopServer();
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).OnButtonClicked(LobbyButtons.Shop));

        game.UntilFree();
        game.StartServer();
        Assert.Empty(game.World.All<GBErrorUIModule>());
        game.Until(() => game.Press<GBLoginReloadPopup>());
        game.Until(() => game.World.All<GBLoginReloadPopup>().Count == 0);

        Assert.Single(game.World.All<GBLobbyRoot>());
        Assert.Empty(game.World.All<GBLobbyShop>());
    }
}
