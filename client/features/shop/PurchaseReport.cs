using System.Globalization;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Platform.Analytics;
using Client.Platform.Purchases;

namespace Client.Features.Shop;

/// <summary>What is told about a purchase. Only what the offer is about counts, without what comes on top.</summary>
internal sealed class PurchaseReport(ShopOffer offer, Purchasable? purchasable, AthleteCatalogSO catalog)
{
    private const int SignatureLength = 50;
    private const int BoughtSignatureLength = 100;

    /// <summary>Somebody wants it.</summary>
    public IReadOnlyDictionary<string, object> Viewed => Describe("sng_attr_price");

    /// <param name="kind">"start", "success", "cancel" or "fail".</param>
    /// <param name="payment">There only when the player has paid.</param>
    public PurchaseEventAnalyticEvent Event(string kind, StorePurchase? payment = null)
    {
        var packs = offer.Payload.Packs;
        var signature = purchasable?.ItemSigniature ?? string.Empty;
        var currencies = packs.FirstOrDefault(pack => pack.Type == RewardType.Currency);
        var skills = packs.Where(pack => pack.Type == RewardType.SkillsPacks).ToList();
        var athletes = packs.Select(pack => pack.Athlete).OfType<AthleteReward>().ToList();
        return new PurchaseEventAnalyticEvent(
            kind,
            signature[..Math.Min(signature.Length, kind == "success" ? BoughtSignatureLength : SignatureLength)],
            purchasable?.InternalProduct?.Currency,
            purchasable?.LocalizedPrice,
            (int)(currencies?.GetCurrency(CurrencyType.Energy)?.Amount ?? 0f),
            (int)(currencies?.GetCurrency(CurrencyType.AthleteXP)?.Amount ?? 0f),
            athletes.Count,
            skills.Count,
            string.Join(',', athletes.Select(athlete => catalog.GetBallerName(athlete.TemplateId))),
            string.Join(',', skills.Select(pack => pack.Rarity)),
            offer.Asset,
            (float)offer.Payload.USDValue,
            payment?.TransactionId,
            purchasable?.ProductId,
            "store");
    }

    /// <summary>It was paid for.</summary>
    public IReadOnlyDictionary<string, object> Paid(StorePurchase? payment)
    {
        var attributes = Describe("sng_attr_revenue");
        attributes["sng_attr_transaction_id"] = payment?.TransactionId ?? string.Empty;
        return attributes;
    }

    private Dictionary<string, object> Describe(string price) => new()
    {
        [price] = offer.Payload.USDValue.ToString(CultureInfo.InvariantCulture),
        ["sng_attr_currency"] = purchasable?.InternalProduct?.Currency ?? string.Empty,
        ["sng_attr_quantity"] = Math.Max(offer.Payload.Packs.Count, 1).ToString(CultureInfo.InvariantCulture),
        ["sng_attr_product_id"] = offer.Payload.ProductDefinition?.ProductID ?? string.Empty,
        ["sng_attr_pack_name"] = purchasable?.ProductId ?? string.Empty,
    };
}
