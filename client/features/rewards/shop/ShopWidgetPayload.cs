using Newtonsoft.Json;

namespace Client.Features.Rewards.Shop;

/// <summary>An offer on one of the shop's cards.</summary>
public sealed class ShopWidgetPayload : PurchasePayload
{
    /// <summary>The type of all that is sold for money.</summary>
    public const string PurchaseOffer = "purchase_offer";

    /// <summary>What the shop knows its card by, also after a reload.</summary>
    public string? OfferId { get; init; }

    /// <summary>Its kind of card.</summary>
    [JsonIgnore]
    public string Name { get; set; } = string.Empty;

    [JsonIgnore]
    public string USDPriceString => $"$ {USDValue:N0}";

    [JsonIgnore]
    public string USDOriginalPriceString => $"$ {Sale.OriginalUSDValue:N0}";
}
