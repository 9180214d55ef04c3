using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Lobby.LineUp;
using Client.Features.Rewards.Shop;
using Client.Features.Season;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Loading;
using Scene.Input;
using Sixaside.Samples;
using Tests.Scene.Input;

namespace Tests.Client.Ui.Screens.Errors;

public sealed class ConnectionTests
{
    [Fact]
    public void The_way_to_a_room_goes_on_with_the_popups_button_once_there_is_a_server_again()
    {
        using var game = new TestClient().UntilStarted();
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
        game.StopServer();
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).OnButtonClicked(LobbyButtons.Shop));

        // It gives up and says so.
        game.Until(() => !game.Module<ILoadingScreenModule>().IsUnderWay);
        game.Step(60 * 60);
        Assert.Single(game.World.All<GBErrorUIModule>());
        Assert.Empty(game.World.All<GBLobbyShop>());

        game.StartServer();
        game.Until(() => game.Press<GBErrorUIModule>());
        game.Until(() => game.World.All<GBLobbyShop>().Count == 1);
        Assert.Empty(game.World.All<GBErrorUIModule>());
    }

    [Fact]
    public void Whoever_plays_once_there_is_a_server_again_finds_no_room_over_the_match()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.StopServer();
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).OnButtonClicked(LobbyButtons.Shop));
        game.Until(() => game.World.All<GBErrorUIModule>().Count == 1 && !game.Module<ILoadingScreenModule>().IsUnderWay);

        game.StartServer();

        // The match is there before the popup has gone.
        game.Until(() => game.Press<GBErrorUIModule>());
        game.Do(() => game.Module<ILobbyModule>().PlaySelectedBet().Forget());
        game.Until(() => game.Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart));

        Assert.Empty(game.World.All<GBLobbyShop>());
    }

    [Fact]
    public void Whoever_takes_another_way_once_there_is_a_server_again_stays_on_it()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var lobby = (ILobbyModuleInternal)game.Module<ILobbyModule>();
        game.StopServer();
        game.Do(() => lobby.OnButtonClicked(LobbyButtons.Shop));
        game.Until(() => game.World.All<GBErrorUIModule>().Count == 1 && !game.Module<ILoadingScreenModule>().IsUnderWay);

        game.StartServer();
        game.Until(() => game.Press<GBErrorUIModule>());
        game.Do(() => lobby.OnButtonClicked(LobbyButtons.Lineup));
        game.Until(() => game.World.All<GBLineUpRoot>().Count == 1);
        game.Step(5 * 60);

        Assert.Empty(game.World.All<GBLobbyShop>());
    }

    [Fact]
    public void A_prize_that_cannot_be_claimed_now_says_so_once()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenSeasonPassFlow>();
        game.Step(60);
        game.StopServer();
        new Player(game.World).Tap(Key.Enter);

        game.Until(() => game.World.All<GBErrorUIModule>().Count == 1);
        game.Until(() => game.Press<GBErrorUIModule>());
        game.Until(() => game.World.All<GBErrorUIModule>().Count == 0);
        game.Step(30 * 60);

        Assert.Empty(game.World.All<GBErrorUIModule>());
    }
}
