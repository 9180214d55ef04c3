using System.Runtime.Serialization;
using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Offers;

/// <summary>What the server has offered and nobody has looked at yet.</summary>
public sealed class PersonalOfferData : BaseEventDataRecord
{
    public const string PersonalOfferStarterAssetName = "PersonalOfferStarterBundle";
    public const string PersonalOfferOutOfEnergyAssetName = "PersonalOfferOutOfEnergy";

    /// <summary>An offer of such a type only says that there is something in the shop.</summary>
    public const string ErrorPurchasePopupIdentifier = "go_to_store";

    public const string OpenEnergyStore = "go_to_store_energy";

    /// <summary>Merged, not replaced: what was offered for want of energy waits for the lobby, which comes with offers of its own.</summary>
    [JsonProperty("widgets")]
    public List<PersonalOffer> PersonalOffers { get; private set; } = [];

    public override string GetJSONName() => "offers";

    /// <summary>Each offer is dealt with once. Of one that came several times, the last word counts.</summary>
    public IReadOnlyList<OfferPayload> Take()
    {
        var offers = PersonalOffers
            .Select(offer => offer.Payload).GroupBy(offer => (offer.OfferInstanceId, offer.Type)).Select(same => same.Last()).ToList();
        PersonalOffers = [];
        return offers;
    }
}

public sealed record PersonalOffer(OfferPayload Payload);

public sealed class OfferPayload
{
    public const string LoginState = "login";
    public const string OutOfEnergyState = "out-of-energy";

    /// <summary>When it was made: at the start, or for want of energy.</summary>
    public string State { get; init; } = string.Empty;

    public string Type { get; init; } = string.Empty;

    public IReadOnlyList<MappedCost> Costs { get; init; } = [];

    /// <summary>The first pack is what the offer is about.</summary>
    public IReadOnlyList<PackedReward> Packs { get; init; } = [];

    public IReadOnlyList<PackedReward> BonusPacks { get; init; } = [];

    public MappedSale Sale { get; init; } = new();

    public decimal USDValue { get; init; }

    /// <summary>How many times as much as usual there is in <see cref="Packs"/>.</summary>
    [JsonIgnore]
    public decimal Multiplier => Sale.Type == ShopSaleType.ExtraRewards ? Sale.RewardsMultiplier : 1m;

    [JsonProperty("platformSKU")]
    public MappedPriceTag? ProductDefinition { get; init; }

    public DateTime EndsAt { get; init; }

    /// <summary>What the shop knows its card by, also after a reload.</summary>
    public string? OfferId { get; init; }

    public string OfferInstanceId { get; init; } = string.Empty;

    /// <summary>Seen lately: it does not come up by itself.</summary>
    public bool IsOnCooldown { get; init; }

    public string? Segment { get; init; }

    [JsonProperty("cta")]
    public IReadOnlyList<CallToAction> Actions { get; init; } = [];

    /// <summary>Its title on a card. Offers without a moment of their own carry one.</summary>
    [JsonIgnore]
    public string BundleName => State switch
    {
        LoginState => "STARTER BUNDLE",
        OutOfEnergyState => "NEED MORE ENERGY ?",
        _ => State,
    };

    public string? Signature => Actions is [var first, ..] ? first.Signiature : null;
}

/// <summary>What the store calls the product. A computer has the one that is not for Android.</summary>
public sealed record MappedPriceTag([property: JsonProperty("apple")] string ProductID);

public enum ShopSaleType
{
    [EnumMember(Value = "none")]
    None = 0,

    [EnumMember(Value = "extra-rewards")]
    ExtraRewards = 1,

    [EnumMember(Value = "cut-price")]
    CutPrice = 2,
}

/// <summary>Decimal, so that a third less is never told as a little less than that.</summary>
/// <param name="Type">What is better than usual.</param>
/// <param name="OriginalUSDValue">The price before.</param>
/// <param name="RewardsMultiplier">How much more there is in it.</param>
public sealed record MappedSale(
    ShopSaleType Type = ShopSaleType.None,
    [property: JsonProperty("previousUsdValue")] decimal OriginalUSDValue = 0m,
    decimal RewardsMultiplier = 1m)
{
    /// <summary>As cards say it; nothing without a sale.</summary>
    public string Describe(decimal price) => Type switch
    {
        ShopSaleType.ExtraRewards => $"+{Percent(price)}%",
        ShopSaleType.CutPrice => $"−{Percent(price)}%",
        _ => string.Empty,
    };

    /// <summary>How much more there is, or how much is saved, in whole percent.</summary>
    public int Percent(decimal price) => Type switch
    {
        ShopSaleType.ExtraRewards => (int)((RewardsMultiplier - 1m) * 100m),
        ShopSaleType.CutPrice when OriginalUSDValue > 0m => (int)((OriginalUSDValue - price) / OriginalUSDValue * 100m),
        _ => 0,
    };
}

public sealed record MappedCost(MappedCostUSD? Usd);

public sealed record MappedCostUSD(string? Currency, float Amount, string? Provider);
