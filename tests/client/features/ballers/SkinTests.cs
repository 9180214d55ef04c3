using System.Numerics;
using Client.Features.Ballers;
using Client.Features.Ballers.Views;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
using Client.Ui.Screens.Errors;
using Scene.Input;
using Scene.Layout;
using Scene.Widgets;
using Sixaside.Samples;
using static Tests.Client.Features.Ballers.BallerVisit;

namespace Tests.Client.Features.Ballers;

public sealed class SkinTests
{
    [Fact]
    public void A_skin_is_paid_for_once_when_the_answer_gets_lost_and_can_be_worn_at_once()
    {
        using var game = Visit("baller:juno", SamplePlayer.MidSeason);
        var gems = Gems(game);
        game.Way.LosesAnswer = method => method == "makeInGamePurchase";

        Click<GBBallerScreen>(game, "showSkinsButton");
        ClickSkin(game, "purchasable");
        Click<GBSkinOfferPopup>(game, "purchaseButton");
        Click<GBSkinOfferPopup>(game, "confirmButton");
        Click<GBErrorUIModule>(game, "button");
        Click<GBSkinClaim>(game, "equipButton");
        Click<GBBallerScreen>(game, "showSkinsButton");

        Assert.Equal(gems - 450, Gems(game));
        Assert.NotEqual("equipped", game.World.All<GBSkinSlot>()[0].SceneObject.GetComponent<States>()!.Current);
        var worn = Slot(game, "equipped");

        // Whoever opens them with keys and presses on does not take it off.
        game.Step(60);
        Assert.True(((Selectable)game.World.Input.Focus.Current!).SceneObject.IsInside(worn.SceneObject));
    }

    /// <summary>Whenever they press: the focus looks only now and then where it is.</summary>
    [Fact]
    public void Whoever_opens_the_skins_with_keys_stands_on_the_first_one()
    {
        using var game = Visit("baller:juno", SamplePlayer.New);
        game.Player.Tap(Key.J);
        game.Step(60);
        var focus = game.World.Input.Focus;
        for (var i = 0; i < 8; i++)
        {
            game.Do(() => focus.Set(
                game.World.All<GBBallerScreen>().Single().SceneObject.Find("showSkinsButton")!.GetComponentInChildren<Button>()));
            game.Step(30);
            game.Player.Tap(Key.Enter);
            game.Step(40 + i);
            Assert.Same(game.World.All<GBSkinSlot>()[0].SceneObject.GetComponentInChildren<Button>(), focus.Current);
            game.Player.Tap(Key.Escape);
            game.Step(40);
        }
    }

    [Fact]
    public void A_skin_waits_while_its_player_shops_for_gems()
    {
        using var game = Visit("baller:juno", SamplePlayer.New);
        Click<GBBallerScreen>(game, "showSkinsButton");
        var place = PlaceOf(Slot(game, "purchasable"));
        ClickSkin(game, "purchasable");
        Click<GBSkinOfferPopup>(game, "notEnoughGemsButton");
        Click<GBNotEnoughGemsPopup>(game, "openShopButton");
        game.Until(() => game.World.All<GBLobbyShop>().Count == 1);

        Click<GBLobbyShop>(game, "backButton");

        // And the way there is open again.
        Click<GBSkinOfferPopup>(game, "notEnoughGemsButton");
        Assert.True(Assert.Single(game.World.All<GBNotEnoughGemsPopup>()).SceneObject.GetComponentInChildren<Canvas>()!.IsEnabled);
        Click<GBNotEnoughGemsPopup>(game, "closeButton");
        Click<GBSkinOfferPopup>(game, "closeButton");
        Assert.Single(game.World.All<GBSkinSelectionView>());
        Assert.Equal(place, PlaceOf(Slot(game, "purchasable")));

        static float PlaceOf(GBSkinSlot slot) => slot.SceneObject.GetComponent<RectTransform>()!.LocalToScreen(Vector2.Zero).X;
    }

    [Fact]
    public void A_skin_can_be_bought_as_soon_as_there_are_gems_enough()
    {
        using var game = Visit("baller:juno", SamplePlayer.New);
        Click<GBBallerScreen>(game, "showSkinsButton");
        ClickSkin(game, "purchasable");
        Click<GBSkinOfferPopup>(game, "notEnoughGemsButton");

        Click<GBNotEnoughGemsPopup>(game, "purchaseButton");
        Click<GBStorePurchase>(game, "payButton");
        Click<MissionRewardWidget>(game, "closeButton");

        Click<GBSkinOfferPopup>(game, "purchaseButton");
        Click<GBSkinOfferPopup>(game, "confirmButton");
        Click<GBSkinClaim>(game, "equipButton");
        Click<GBBallerScreen>(game, "showSkinsButton");
        Slot(game, "equipped");
    }

    [Fact]
    public void Whoever_has_spent_the_gems_for_a_skin_on_another_computer_is_offered_more()
    {
        using var game = Visit("baller:juno", SamplePlayer.MidSeason);
        BuyElsewhere(game, "baller:kesh");

        Click<GBBallerScreen>(game, "showSkinsButton");
        ClickSkin(game, "purchasable");
        Click<GBSkinOfferPopup>(game, "purchaseButton");
        Click<GBSkinOfferPopup>(game, "confirmButton");

        Click<GBNotEnoughGemsPopup>(game, "closeButton");
        Click<GBSkinOfferPopup>(game, "notEnoughGemsButton");
        Assert.Single(game.World.All<GBNotEnoughGemsPopup>());
    }

    [Fact]
    public void Whoever_presses_a_skin_twice_gets_one_offer_of_it_and_another_one_afterwards()
    {
        using var game = Visit("baller:juno", SamplePlayer.New);
        Click<GBBallerScreen>(game, "showSkinsButton");
        var slot = Slot(game, "purchasable").SceneObject.GetComponentInChildren<Button>()!;

        game.Player.DoubleClick(slot);
        game.Step(60);

        Assert.Single(game.World.All<GBSkinOfferPopup>());
        Click<GBSkinOfferPopup>(game, "closeButton");
        game.Player.Click(slot);
        game.Until(() => game.World.All<GBSkinOfferPopup>().Any(offer => offer.IsOpen));
    }

    [Fact]
    public void Clothes_of_an_athlete_who_is_not_there_yet_lead_to_the_athlete()
    {
        using var game = Visit("baller:walt", SamplePlayer.MidSeason);
        Click<GBBallerScreen>(game, "showSkinsButton");

        ClickSkin(game, "athleteLockedPrice");

        game.Until(() => game.World.All<GBSkinSelectionView>().Count == 0);
        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Assert.Single(game.World.All<GBConfirmGemPurchasePopup>());
    }

    [Fact]
    public void What_was_won_in_the_shop_can_be_worn_there_by_the_athlete_who_waits_behind_it()
    {
        using var game = Visit("baller:juno", SamplePlayer.MidSeason);
        var skin = game.Root.GetRecord<AthleteSceneDataRecord>().Widgets[0].Payload!["skins"]!
            .First(slot => slot["status"]!.ToString() == "purchasable");
        VisitShop(game);
        Buy(game, skin["unlock"]!["cta"]!);

        game.Complete(() => game.Module<IBallersCollectionModule>().EquipSkin(skin["skin"]!["id"]!.ToString(), "baller:juno", "The new one"));

        Assert.NotEmpty(game.Way.Calls("equipAthleteSkin"));
    }
}
