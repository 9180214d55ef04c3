using System.Runtime.Serialization;
using Client.Features.Rewards.Purchasing;
using Newtonsoft.Json;

namespace Client.Features.Rewards.Shop;

/// <summary>Something that is sold for money, as the server describes it: what it holds, what it costs, and how long it is there.</summary>
public abstract class PurchasePayload
{
    public const string LoginState = "login";
    public const string OutOfEnergyState = "out-of-energy";

    public string Type { get; init; } = string.Empty;

    /// <summary>When it was made: at the start, or for want of energy. Offers without a moment of their own carry a title.</summary>
    public string State { get; init; } = string.Empty;

    public IReadOnlyList<MappedCost> Costs { get; init; } = [];

    /// <summary>The first pack is what the offer is about.</summary>
    public IReadOnlyList<PackedReward> Packs { get; init; } = [];

    public IReadOnlyList<PackedReward> BonusPacks { get; init; } = [];

    public MappedSale Sale { get; init; } = new();

    public decimal USDValue { get; init; }

    [JsonProperty("platformSKU")]
    public MappedPriceTag? ProductDefinition { get; init; }

    [JsonProperty("cta")]
    public IReadOnlyList<MappedCTA> Actions { get; init; } = [];

    /// <summary>The first moment of all where it has no end.</summary>
    public DateTime EndsAt { get; init; }

    /// <summary>What the server knows the purchase by.</summary>
    [JsonIgnore]
    public string Signature => Actions is [{ Signature: { } signature }, ..] ? signature : string.Empty;

    /// <summary>Whether it can be asked for at all.</summary>
    [JsonIgnore]
    public bool IsForSale => Signature.Length > 0 && ProductDefinition?.ProductID is not null;

    /// <summary>How many times as much as usual there is in <see cref="Packs"/>.</summary>
    [JsonIgnore]
    public decimal Multiplier => Sale.Type == ShopSaleType.ExtraRewards ? Sale.RewardsMultiplier : 1m;

    /// <summary>What the store has to know to sell these offers. One without a product there is left out.</summary>
    public static PurchasingBacklog BacklogOf(params IEnumerable<PurchasePayload> offers) => new(offers
        .Where(offer => offer.IsForSale)
        .ToDictionary(offer => offer.Signature, offer => offer.ProductDefinition!.ProductID!));
}

public sealed record MappedCTA(string Action, [property: JsonProperty("sig")] string? Signature);

/// <summary>What the stores call the product.</summary>
public sealed record MappedPriceTag(
    [property: JsonProperty("apple")] string? AppleProductId, [property: JsonProperty("google")] string? GoogleProductId)
{
    /// <summary>A computer has the one that is not for Android.</summary>
    [JsonIgnore]
    public string? ProductID => OperatingSystem.IsAndroid() ? GoogleProductId : AppleProductId;
}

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
    /// <summary>How much more there is, or how much is saved, in whole percent.</summary>
    public int Percent(decimal price) => Type switch
    {
        ShopSaleType.ExtraRewards => (int)((RewardsMultiplier - 1m) * 100m),
        ShopSaleType.CutPrice when OriginalUSDValue > 0m => (int)((OriginalUSDValue - price) / OriginalUSDValue * 100m),
        _ => 0,
    };
}

public sealed record MappedCost(MappedCostUSD? USD);

public sealed record MappedCostUSD(string? Currency, float Amount, string? Provider);
