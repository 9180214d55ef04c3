/*
 * Checks the room that shows all athletes: what it lists, what buying there changes, and where the
 * player ends up when an answer is lost or broken. Each test starts its own client and opens the
 * room with OpenBallersCollectionFlow, then uses the helpers of BallerVisit. Changed answers that
 * must shape the room are set up before UntilStarted, while lost ones are set up once it is open.
 * Results are read from the widgets on screen and from the collection's records.
 */
using Bench;
using Client.Features.Ballers;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Skills;
using Client.Server;
using Client.Ui.Screens.Errors;
using Scene.Input;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;
using static Tests.Client.Features.Ballers.BallerVisit;

namespace Tests.Client.Features.Ballers;

public sealed class CollectionTests
{
    /// <summary>The way back acts when its button has come up again.</summary>
    [Fact]
    public void Of_a_way_on_and_the_way_back_at_once_one_is_taken()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();
        var athlete = game.World.All<Button>().First(button => button.Name == "openBallerScreenButton" && game.Player.CanTouch(button));
        // Escape is held down before the athlete is pressed and let go after it, so both ways are
        // under way at once. The athlete must win, and the lobby must not open behind the page.
        game.Player.Hold(Key.Escape);
        game.Player.Click(athlete);
        game.Player.Let(Key.Escape);

        game.UntilOpen<GBBallerScreen>();
        Assert.Empty(game.World.All<GBLobbyRoot>());
    }

    [Fact]
    public void Who_is_bought_in_the_collection_is_welcomed_first_and_then_seen_there_among_the_others()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();
        // Kept to notice when this room is replaced. The purchase builds a new one beneath the
        // welcome, and the old one must be gone before the welcome is closed.
        var before = game.World.All<GBBallersCollectionRoot>()[0];

        Click<GBBallersCollectionRoot>(game, "purchaseWithGemsButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");
        game.Until(() => game.World.All<GBBallerUnlockClaim>().Count == 1);
        game.Until(() => !before.IsAlive());
        Click<GBBallerUnlockClaim>(game, "closeButton");

        var collection = Assert.Single(game.World.All<GBBallersCollectionRoot>());
        // The eleven include the athlete who has just been bought.
        Assert.Equal(
            11, collection.SceneObject.GetComponentsInChildren<CollectionBallerWidget>().Count(baller => baller.State == CollectionBallerState.Owned));
    }

    [Fact]
    public void Who_has_been_bought_in_the_collection_is_not_for_sale_there_once_more_when_its_scene_gets_lost()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();
        // The purchase itself is answered, but the fresh scene after it never arrives. An old room
        // left open would still offer the athlete for sale.
        game.Way.LosesAnswer = method => method == "getScene";

        Click<GBBallersCollectionRoot>(game, "purchaseWithGemsButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");
        // Press is tried again until the error window is there and has been pressed. Only then are
        // answers let through again, so that the way to the lobby works.
        game.Until(() => game.Press<GBErrorUIModule>());
        game.Way.LosesAnswer = _ => false;
        Click<GBBallerUnlockClaim>(game, "closeButton");

        game.UntilOpen<GBLobbyRoot>();
        Assert.Empty(game.World.All<GBBallersCollectionRoot>());
    }

    [Fact]
    public void The_collection_leaves_out_kinds_of_places_that_it_does_not_know_and_tokens_that_nobody_tells()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason);
        // Set before the client starts and for every answer, whatever its method, so the unknown
        // kind is there wherever the scene is first read.
        game.Way.Spoil = (_, answer) => answer.Replace("\"locked_athlete\"", "\"rented_athlete\"").Replace("\"tokenProgress\"", "\"nothing\"");
        game.UntilStarted();

        game.Run<OpenBallersCollectionFlow>();

        var collection = Assert.Single(game.World.All<GBBallersCollectionRoot>()).SceneObject;
        Assert.Equal(11, collection.GetComponentsInChildren<CollectionBallerWidget>().Count());
        Assert.DoesNotContain(collection.GetComponentsInChildren<Label>(), label => label.Name == "tokensProgressText");
    }

    [Fact]
    public void Whoever_gets_lost_on_the_way_to_the_collection_is_in_the_lobby_again()
    {
        using var game = new TestClient();
        // A null at the head of the list makes the opening of the room fail midway with a
        // NullReferenceException, which the test then expects.
        game.Way.Spoil = (_, answer) => answer.Replace("\"manageTeam\":{\"widgets\":[", "\"manageTeam\":{\"widgets\":[null,");
        game.UntilStarted();

        game.Run<OpenBallersCollectionFlow>();

        game.Expect(failure => failure.Exception is NullReferenceException);
        // The half-opened room must be gone and exactly one lobby be there. The module has to
        // agree, as it keeps its own idea of where the player is.
        game.Until(() => game.World.All<GBBallersCollectionRoot>().Count == 0 && game.World.All<GBLobbyRoot>().Count == 1);
        Assert.True(game.Module<ILobbyModule>().IsInLobby);
    }

    [Fact]
    public void Of_somebody_whom_the_client_does_not_know_only_the_place_is_there()
    {
        using var game = new TestClient(player: SamplePlayer.Rich);
        game.Way.Spoil = (method, answer) => method == "getScene" ? answer.Replace("\"baller:juno\"", "\"baller:nobody\"") : answer;
        game.UntilStarted();

        game.Run<OpenBallersCollectionFlow>();

        var data = game.Root.GetRecord<BallersCollectionDataRecord>();
        // The unknown athlete keeps a widget, so the number of places is unchanged, but its id is
        // null and it cannot be browsed to.
        Assert.Equal(data.BallerWidgets.Count, game.World.All<CollectionBallerWidget>().Count);
        Assert.Equal(2, data.TemplateIds.Count(id => id is null)); // The other place is that of the tokens.
    }

    [Fact]
    public void Whoever_joins_next_stands_on_the_colour_of_their_rarity()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();

        game.Run<OpenBallersCollectionFlow>();

        var next = game.World.All<CollectionBallerWidget>().Single(baller => baller.State == CollectionBallerState.InProgress);
        var ground = game.World.All<GBBallersCollectionRoot>().Single().SceneObject.Find("inProgressRarityBackground")!;
        // The athlete's rarity is of another type than that of the paint, so it is converted
        // before the two are compared.
        Assert.Equal(next.Rarity.ToSkillRarity(), ground.GetComponent<RarityPaint>()!.Rarity);
    }

    [Fact]
    public void Who_turns_out_to_have_too_few_gems_in_the_collection_is_told_that_nobody_has_come()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();

        // They are spent on another computer.
        var other = game.Root.GetRecord<BallersCollectionDataRecord>().BallerWidgets
            .First(baller => baller.Payload!["type"]!.ToString() == "locked_athlete" && baller.Payload["cta"]?.Any() == true);
        // Goes straight to the server, so the room still shows a price that can no longer be paid.
        Buy(game, other.Payload!["cta"]!);
        Click<GBBallersCollectionRoot>(game, "purchaseWithGemsButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");

        game.Until(() => game.Module<IErrorUIModule>().IsUp(ServerErrors.SomethingWentWrong));
        Assert.Single(game.World.All<GBBallersCollectionRoot>());
    }

    /// <summary>The question stands on the card, and the price beside it: a second press there is no answer.</summary>
    [Fact]
    public void Whoever_presses_a_price_twice_is_asked_and_stays_in_the_collection_after_the_answer()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason, prepare: SlowComputer.Prepare).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();
        game.Step(60);
        var collection = game.World.All<GBBallersCollectionRoot>()[0].SceneObject;

        var player = game.Player;
        // On a slow computer the second press comes before the question has settled, and it must
        // neither answer nor close it.
        player.DoubleClick(Button("purchaseWithGemsButton"));
        game.Step(60);
        Assert.True(Assert.Single(game.World.All<GBConfirmGemPurchasePopup>()).IsOpen);

        player.Click(Button("confirmButton"));
        // Pressed right after the confirmation, so the way back competes with a purchase that is
        // still being answered.
        player.Click(Button("backButton"));
        Click<GBBallerUnlockClaim>(game, "closeButton");
        // Gives a delayed way back 300 steps to act, so that the checks below do not pass too
        // early.
        game.Step(300);
        Assert.False(game.Module<ILobbyModule>().IsInLobby);
        Assert.Single(game.World.All<GBBallersCollectionRoot>());

        // Searches within the room, where confirmButton is found too, because the question is part
        // of the card.
        Button Button(string name) => collection.GetComponentsInChildren<Button>().First(button => button.Name == name && button.IsUsable);
    }
}
