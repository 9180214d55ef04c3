using Client.Features.Lobby;
using Client.Features.Shop;
using Client.Ui.Errors;

namespace Tests.Client.Ui.Errors;

public sealed class ConnectionTests
{
    [Fact]
    public void The_way_to_a_room_goes_on_as_soon_as_there_is_a_server_again()
    {
        using var game = new TestClient().UntilStarted();
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
        game.StopServer();
        game.Do(() => ((IWays)game.Module<ILobbyModule>()).OnButtonClicked(LobbyButtons.Shop));

        // It gives up, says so, and goes on looking.
        game.Until(() => game.World.All<GBErrorUIModule>().Count == 1);
        game.Step(60 * 60);
        Assert.Single(game.World.All<GBErrorUIModule>());
        Assert.Empty(game.World.All<GBLobbyShop>());

        game.StartServer();
        game.Until(() => game.World.All<GBLobbyShop>().Count == 1);
        Assert.Empty(game.World.All<GBErrorUIModule>());
    }
}
