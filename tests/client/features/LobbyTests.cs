using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Shop;
using Client.Server;
using Client.Ui.Errors;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features;

public sealed class LobbyTests
{
    [Fact]
    public void A_new_kind_of_match_is_presented_by_its_name_and_marked_until_somebody_chooses_it()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Until(() => Text("betTitle") == "MEDIUM");
        Assert.Equal(["MEDIUM"], Marked());

        game.Do(() => ((IBetChooser)game.Module<ILobbyModule>()).ChooseBet(2));
        Assert.Empty(Marked());
        game.Step(60);

        // The server knows it, too: nobody is told twice.
        var before = game.World.All<GBLobbyRoot>().Single();
        game.Do(() => game.Root.Factories.Get<IFlowFactory>().Create<ReloadLobbyFlow>().Execute());
        game.Until(() => game.World.All<GBLobbyRoot>() is [var now] && now != before);
        game.Step(60);
        Assert.Empty(Marked());
        Assert.False(Find("betPopup").IsActiveInHierarchy);

        SceneObject Find(string part) => game.World.All<GBLobbyRoot>().Single().SceneObject.Find(part)!;
        string Text(string label) => Find(label).GetComponent<Label>()!.Text;
        string[] Marked() =>
        [
            .. game.World.All<GBLobbyRoot>().Single().SceneObject.GetComponentsInChildren<Toggle>()
                .Where(bet => bet.SceneObject.Find("isNew")?.IsActiveInHierarchy == true)
                .Select(bet => bet.SceneObject.Find("title")!.GetComponent<Label>()!.Text),
        ];
    }

    [Theory]
    [InlineData(LobbyButtons.Shop, LobbyButtons.Play)]
    [InlineData(LobbyButtons.Play, LobbyButtons.Shop)]
    public void Of_play_and_a_room_that_are_pressed_at_once_the_first_one_counts(LobbyButtons first, LobbyButtons second)
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var lobby = (ILobbyModuleInternal)game.Module<ILobbyModule>();

        game.Do(() => new[] { first, second }.ToList().ForEach(lobby.OnButtonClicked));
        game.Until(() => !game.Module<ILobbyModule>().IsInLobby);
        game.Step(300);

        Assert.Equal(first == LobbyButtons.Shop, game.Module<IShopModule>().IsOpen);
        Assert.Equal(first == LobbyButtons.Shop, game.Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.None));
    }

    [Fact]
    public void Without_a_server_nobody_is_disturbed_who_only_looks_around()
    {
        TroubledWay way = null!;
        using var game = new TestClient(
            player: SamplePlayer.MidSeason, prepare: root => root.Services.Replace<IServerService>(way = new TroubledWay(root))).UntilStarted();
        way.Delay = _ => null;

        for (var bet = 0; bet < 4; bet++)
        {
            game.Do(() => ((IBetChooser)game.Module<ILobbyModule>()).ChooseBet(bet));
            game.Step(10 * 60);
            Assert.Empty(game.World.All<GBErrorUIModule>());
        }
    }
}
