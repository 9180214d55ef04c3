using Client.Features.Lobby.Inventory;
using Client.Features.Rewards;
using Client.Features.Rewards.Shop;
using Newtonsoft.Json;

namespace Tests.Client.Features.Rewards;

public sealed class RewardTests
{
    [Theory]
    [InlineData("gem_m", CurrencyType.Gem, 2)]
    [InlineData("athlete_xp_s", CurrencyType.AthleteXP, 1)]
    [InlineData("athlete_token_xl_guaranteed", CurrencyType.Blaze, 4)]
    [InlineData("energy_xxl_wagered", CurrencyType.Energy, 5)]
    [InlineData("energy_xs", CurrencyType.Energy, 0)]
    [InlineData("closed_skillz_packs", CurrencyType.Error, 0)]
    public void The_name_of_a_pack_says_what_is_in_it_and_how_much(string asset, CurrencyType type, int size)
    {
        var reward = new PackedReward { PackAsset = asset };

        Assert.Equal((type, size), (reward.GetCurrencyType(), reward.GetPackAssetSize()));
    }

    [Theory]
    [InlineData(
        """{ "type": "currencies", "packAsset": "gem_m", "currencies": { "gem": { "amount": 40 }, "energy": { "amount": 5 } } }""",
        "claim_rewards_energy HasEnergyReward=True HasXpReward=False HasTokensReward=False HasGemsReward=True RewardAmount=5 " +
        "GemsRewardAmount=40 BagSize=2 CurrenciesAmount=2")]
    [InlineData(
        """{ "type": "currencies" }""",
        "claim_rewards_energy HasEnergyReward=False HasXpReward=False HasTokensReward=False HasGemsReward=False BagSize=0")]
    [InlineData("""{ "type": "skills-packs", "rarity": "epic" }""", "claim_rewards_skillz RewardRarity=2")]
    [InlineData("""{ "type": "unlock-feature", "feature": "quest" }""", "nothing")]
    public void A_reward_is_shown_by_the_widget_of_its_kind(string reward, string expected)
    {
        var widget = new ClaimWidgetObjectMapper(null!).Map(JsonConvert.DeserializeObject<PackedReward>(reward)!);

        Assert.Equal(expected, widget is null
            ? "nothing"
            : string.Join(' ', widget.Fields.Select(field => $"{field.Id}={field.Token}").Prepend(widget.Asset)));
    }

    [Theory]
    [InlineData("""{ "type": "currencies", "packAsset": "gem_m", "currencies": { "gem": { "amount": 40 } } }""", "energyReward bags")]
    [InlineData("""{ "type": "new-arena", "arena": "subStation" }""", "arenaReward subStation")]
    [InlineData("""{ "type": "new-arena", "arena": "nowhere" }""", "arenaReward")]
    [InlineData("""{ "type": "league", "packAsset": "league_2" }""", "leagueReward sign")]
    [InlineData("""{ "type": "skills-packs", "rarity": "epic" }""", "thing")]
    public void Currencies_grounds_and_leagues_have_pictures_of_their_own(string reward, string expected)
    {
        using var game = new TestClient();
        var bundle = game.World.Views.Create<BundleWidget>("shop_bundle_offer").SceneObject;
        var display = bundle.GetComponentInChildren<GBRewardDisplay>(includeInactive: true)!;

        display.DisplayReward(JsonConvert.DeserializeObject<PackedReward>(reward)!);

        var shown = Assert.Single(display.SceneObject.Children, child => child.IsActive);
        Assert.Equal(expected, string.Join(' ', shown.Children.Where(child => child.IsActive).Select(child => child.Name).Prepend(shown.Name)));
    }

    [Fact]
    public void Prizes_are_told_piece_by_piece_and_the_best_first()
    {
        var packs = JsonConvert.DeserializeObject<PackedReward[]>("""
            [{ "type": "new-arena", "arena": "actionAlley" },
             { "type": "currencies", "packAsset": "mission_athlete_xp_s_guaranteed", "currencies": { "athlete_xp": { "amount": 1200 } } },
             { "type": "skills-packs", "rarity": "epic" },
             { "type": "currencies", "packAsset": "mission_gem_m_wagered",
               "currencies": { "athlete_xp": { "amount": 34 }, "gem": { "amount": 5 } } },
             { "type": "athlete", "athlete": { "id": "baller:suri" } }]
            """)!;

        Assert.Equal(
            ["ballers New baller", "pack Epic pack", "gem 5", "star 1,234", "whistle Action Alley"],
            PackedReward.Sort(packs).Select(PrizeLook.Of).Select(look => $"{look.Picture} {look.Text}"));
    }

    [Fact]
    public void Several_heaps_make_one_gift()
    {
        PackedReward Heap(string asset, string currency, float amount) => new()
        {
            Type = RewardType.Currency,
            PackAsset = asset,
            Currencies = new Dictionary<string, InventoryItemData> { [currency] = new(amount) },
        };

        var gift = PackedReward.Sum([Heap("gem_s", "gem", 10), Heap("energy_xl", "energy", 60), Heap("gem_m", "gem", 20)]);

        Assert.Equal("energy_xl", gift.PackAsset);
        Assert.Equal((30f, 60f), (gift.GetCurrency(CurrencyType.Gem)?.Amount, gift.GetCurrency(CurrencyType.Energy)?.Amount));
    }
}
