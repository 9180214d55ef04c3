/*
 * Brings a client to the page of an athlete and offers the presses, purchases and readings that
 * the tests share. Visit comes first and hands over a client that the caller has to dispose; tests
 * of the collection start their own and use the other helpers. Click moves time on by itself, so a
 * test that depends on an exact moment presses through game.Player instead.
 */
using Bench;
using Client.Core;
using Client.Features.Athletes;
using Client.Features.Ballers;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Rewards.Shop;
using Client.Server;
using Client.Server.Payloads;
using Newtonsoft.Json.Linq;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features.Ballers;

/// <summary>Leads a game to an athlete, and presses there what its player would.</summary>
internal static class BallerVisit
{
    /// <summary>
    /// The collection is opened first because its records are what Gems and BuyElsewhere read
    /// later, and because the page gets a flow that leads back to it.
    /// </summary>
    public static TestClient Visit(string templateId, SamplePlayer player, bool isSlow = false)
    {
        var game = new TestClient(player: player, prepare: isSlow ? SlowComputer.Prepare : null).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();
        game.Run<OpenBallerScreenFlow>(
            new OpenBallersCollectionFromBallerScreenFlow(game.Root), BallerScreenOpeningSource.BallersCollection, templateId);
        game.Step(60);
        return game;
    }

    public static void Click<TView>(TestClient game, string name)
        where TView : Component
    {
        // Nobody reads any faster, and a double press means what was there before.
        game.Step(30);
        Button? button = null;
        // The button is looked up anew at each try, so one that has been replaced meanwhile is not
        // pressed. Two open views of the same type make SingleOrDefault throw.
        game.Until(
            () => (button = game.World.All<TView>().SingleOrDefault()?.SceneObject.GetComponentsInChildren<Button>()
                .FirstOrDefault(button => button.Name == name && button.IsUsable && game.Player.CanTouch(button))) is not null,
            name);
        game.Player.Click(button!);
        game.Step(90);
    }

    public static void VisitShop(TestClient game)
    {
        var collection = (IBallersCollectionModuleInternal)game.Module<IBallersCollectionModule>();
        // Forget leaves the task running, so the line below has to wait for the shop.
        game.Do(() => collection.OpenShopScene(BallerScreenOpeningSource.BallerScreen, ShopAnchor.Gems).Forget());
        game.UntilOpen<GBLobbyShop>();
    }

    public static void Buy(TestClient game, JToken offer)
    {
        // An offer is a list, and the signature of its first entry is what the server takes as the
        // order.
        var purchase = new MakeInGamePurchasePayloadData(offer[0]!["sig"]!.ToString());
        game.Complete(() => game.Module<IServerModule>().Send(new ServerRequest(purchase)));
    }

    /// <summary>As from another computer: nothing on the screen hears of it.</summary>
    public static void BuyElsewhere(TestClient game, string templateId) =>
        Buy(game, game.Root.GetRecord<BallersCollectionDataRecord>().BallerWidgets.Find(baller => baller.Id == templateId)!.Payload!["cta"]!);

    public static AthleteMetaData Find(TestClient game, string templateId) =>
        game.Module<IAthletesProviderModule>().GetAthleteDataByTemplateId(templateId)!;

    /// <summary>The first skin that is in that state.</summary>
    public static void ClickSkin(TestClient game, string state) =>
        game.Player.Click(Slot(game, state).SceneObject.GetComponentInChildren<Button>()!);

    public static GBSkinSlot Slot(TestClient game, string state) =>
        game.World.All<GBSkinSlot>().First(slot => slot.SceneObject.GetComponent<States>()!.Current == state);

    public static int Gems(TestClient game) =>
        game.Root.GetRecord<BallersCollectionComponentsDataRecord>().GetComponentData<BallersCollectionBalanceComponentData>()!.Gems!.Amount;
}
