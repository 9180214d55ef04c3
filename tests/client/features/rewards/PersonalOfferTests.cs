using System.Globalization;
using Client.Core;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Rewards.PersonalOffer;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
using Client.Features.Season;
using Client.Ui.Screens.Errors;
using Newtonsoft.Json.Linq;
using Scene.Input;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features.Rewards;

public sealed class PersonalOfferTests
{
    [Fact]
    public void Whoever_has_no_energy_left_is_offered_some_once_and_can_play_on_after_buying_it()
    {
        using var game = new TestClient(player: SamplePlayer.OutOfEnergy).UntilStarted();
        Play(game);
        var offer = Assert.Single(game.World.All<GBPersonalOffer>());
        Assert.DoesNotContain(offer.SceneObject.GetComponentsInChildren<Label>(), label => label.IsSample);

        game.Until(() => game.Press<GBPersonalOffer>("closeButton"));
        game.Until(() => game.World.All<GBPersonalOffer>().Count == 0);
        Play(game);
        Assert.Empty(game.World.All<GBPersonalOffer>());
        game.Until(() => game.Press<GBNotEnoughEnergyPopUp>("button"));
        game.Until(() => game.World.All<GBLobbyShop>().Count == 1);
    }

    [Fact]
    public void What_was_bought_is_shown_and_the_offer_is_gone()
    {
        using var game = new TestClient(player: SamplePlayer.OutOfEnergy).UntilStarted();
        var energy = Energy(game);
        Play(game);

        game.Until(() => game.Press<GBPersonalOffer>("buyButton"));
        game.Until(() => game.Press<GBStorePurchase>("cancelButton"));
        game.Until(() => game.Press<GBPersonalOffer>("errorPurchaseTryAgain"));

        // Its day ends, and the lobby behind it is told of the next one.
        var offers = game.Root.GetRecord<PersonalOfferData>();
        offers.PersonalOffers.AddRange(offers.CachedPersonalOffers);
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Until(() => game.World.All<MissionRewardWidget>().Count > 0);
        Assert.Single(game.World.All<GBPersonalOffer>());
        var lobby = Assert.Single(game.World.All<GBLobbyRoot>());
        game.CollectUntil(() => game.World.All<GBLobbyRoot>() is [var renewed] && renewed != lobby);
        Assert.Equal(energy + 100, Energy(game));

        game.Until(() => game.World.All<GBPersonalOffer>().Count == 0);
        game.Step(120);
        Assert.Empty(game.World.All<GBPersonalOffer>());
    }

    /// <summary>The store sells only what it was told last.</summary>
    [Fact]
    public void News_of_a_season_that_the_player_has_left_do_not_spoil_an_offer()
    {
        using var game = new TestClient(player: SamplePlayer.OutOfEnergy).UntilStarted();
        game.Run<OpenSeasonPassFlow>();
        var seconds = 5f;
        game.Way.Delay = method => method == "getScene" ? Interlocked.Exchange(ref seconds, 0f) : 0f;
        game.Do(() => ((ISeasonPassModuleInternal)game.Module<ISeasonPassModule>()).OnTimeOver().Forget());
        game.Run<SeasonPassToLobbyFlow>();
        Play(game);
        game.Step(300);

        game.Until(() => game.Press<GBPersonalOffer>("buyButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
    }

    [Fact]
    public void An_offer_for_which_the_store_was_not_ready_comes_in_the_next_lobby()
    {
        EmptyHandedStore store = null!;
        using var game = new TestClient(
            prepare: client => client.Modules.Replace<IStore>(store = new EmptyHandedStore(client) { IsClosed = true })).UntilStarted();
        Offer(game);
        game.Do(() => game.Module<IPersonalOfferModule>().CreatePersonalOffer().Forget());
        Assert.Empty(game.World.All<GBPersonalOffer>());
        game.Expect(failure => failure.Owner == "SetupPurchasing");

        store.IsClosed = false;
        game.Do(() => game.Module<IPersonalOfferModule>().CreatePersonalOffer().Forget());
        game.Until(() => game.World.All<GBPersonalOffer>().Count == 1);
    }

    [Fact]
    public void Whoever_presses_Enter_to_play_closes_an_offer_and_buys_nothing()
    {
        using var game = new TestClient(player: SamplePlayer.OutOfEnergy).UntilStarted();
        Play(game);
        game.Step(60);
        Assert.Single(game.World.All<GBPersonalOffer>());

        game.Player.Tap(Key.Enter);
        game.Step(60);

        Assert.Empty(game.World.All<GBStorePurchase>());
        Assert.Empty(game.World.All<GBPersonalOffer>());
    }

    [Fact]
    public void Who_has_opened_an_offer_buys_it_with_Enter_but_never_by_hammering()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).ShowOffer(string.Empty));
        game.Step(60);
        for (var i = 0; i < 20; i++)
        {
            game.Player.Tap(Key.Enter);
            game.Step(15);
        }

        Assert.Empty(game.World.All<GBStorePurchase>());
        game.Step(60);
        game.Player.Tap(Key.Enter);
        game.Step(60);
        game.Player.Tap(Key.Right, Key.Enter);
        game.Until(() => game.World.All<MissionRewardWidget>().Count > 0);
    }

    [Fact]
    public void The_pack_of_an_offer_comes_when_its_currencies_have_been_counted()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var energy = Energy(game);
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).ShowOffer(string.Empty));
        game.Until(() => game.Press<GBPersonalOffer>("buyButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Until(() => game.Press<MissionRewardWidget>("closeButton"));

        game.Until(() => game.World.All<SkillzRewardWidget>().Any(pack => pack.IsActiveAndEnabled));

        Assert.True(Energy(game) > energy);
    }

    [Fact]
    public void The_lobbys_button_opens_the_offer_of_the_day_that_it_counts_down()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var offers = game.Root.GetRecord<PersonalOfferData>();
        var yesterday = offers.CachedPersonalOffers[0];
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).Refresh().Forget());
        game.Until(() => offers.PersonalOffers.Count > 1);

        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).ShowOffer(string.Empty));

        Assert.NotSame(yesterday, Assert.Single(offers.CachedPersonalOffers));
    }

    [Fact]
    public void An_offer_that_is_looked_at_when_its_next_day_begins_goes_on_with_that()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).ShowOffer(string.Empty));
        game.Until(() => game.World.All<GBPersonalOffer>().Count == 1);
        var timer = game.World.All<GBPersonalOffer>()[0].SceneObject.GetComponentInChildren<TimerBehaviour>()!;
        timer.Show(default);
        Assert.Equal("Last chance!", timer.SceneObject.GetComponent<Label>()!.Text);

        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).Refresh().Forget());

        game.Until(() => timer.SceneObject.GetComponent<Label>()!.Text.StartsWith("ends in ", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(ShopSaleType.CutPrice, 9.99, 4.99, 1, 50)]
    [InlineData(ShopSaleType.CutPrice, 5.99, 1.99, 1, 66)]
    [InlineData(ShopSaleType.ExtraRewards, 0, 1.99, 1.15, 15)]
    [InlineData(ShopSaleType.None, 9.99, 4.99, 1, 0)]
    public void A_sale_never_tells_a_percent_too_little(
        ShopSaleType type, decimal before, decimal price, decimal multiplier, int expected) =>
        Assert.Equal(expected, new MappedSale(type, before, multiplier).Percent(price));

    private static void Offer(TestClient game)
    {
        var offers = JObject.Parse("""
            { "widgets": [{ "payload": {
                "state": "login", "offerInstanceId": "starter", "platformSKU": { "apple": "starter" },
                "cta": [{ "sig": "purchase/starter" }] } }] }
            """);
        var records = new Dictionary<string, JObject?> { ["offers"] = offers };
        game.Do(() => game.Root.Services.Get<IDataRecordsServiceSetter>().SetRecords(records));
    }

    private static int Energy(TestClient game) => int.Parse(
        game.World.All<GBBalance>().Single(balance => balance.Currency == "energy").SceneObject.GetComponentInChildren<Label>()!.Text,
        CultureInfo.InvariantCulture);

    /// <summary>The dearest match, which nobody without energy can pay.</summary>
    private static void Play(TestClient game)
    {
        game.ChooseBet(bet => bet == game.Root.GetRecord<LobbyData>().Bets.MaxBy(other => other.Energy));
        game.PressPlay();
        game.Step(2);
    }
}
