using System.Globalization;
using Client.Core;
using Client.Features.Athletes;
using Client.Features.Rewards.Purchasing;
using Client.Platform;
using Client.Platform.Analytics;

namespace Client.Features.Rewards.Shop;

/// <summary>
/// What is told about a purchase in the shop: other screens tell of their own offers. Only what the offer is about counts, without what
/// comes on top.
/// </summary>
internal sealed class PurchaseReport(BaseClient client) : ClientPart(client)
{
    private const string START = "start";
    private const string SUCCESS = "success";
    private const string CANCEL = "cancel";
    private const string FAIL = "fail";
    private const int SignatureLength = 50;
    private const int BoughtSignatureLength = 100;

    private readonly AthletesProviderData _athletes = client.GetRecord<AthletesProviderData>();
    [Neighbour] private readonly IAnalyticsService _analyticsService = null!;
    [Neighbour] private readonly ISingularService _singularService = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletesProvider = null!;

    /// <summary>The player has pressed a price.</summary>
    public async Task TellStart(ShopWidgetPayload? offer, Purchasable? purchasable)
    {
        if (offer is not null)
        {
            await MeetAthletes(offer);
            _analyticsService.Track(Event(START, offer, purchasable));
            _singularService.TrackEvent("sng_content_view", Describe("sng_attr_price", offer, purchasable));
        }
    }

    public async Task TellEnd(ShopWidgetPayload? offer, Purchasable? purchasable, PurchaseResult result)
    {
        if (offer is null)
        {
            return;
        }

        var isPaid = result.ValidationResponse is not null;
        if (isPaid)
        {
            await MeetAthletes(offer);
        }

        var kind = isPaid ? SUCCESS : result.Result == PurchaseResultType.UserCancelled ? CANCEL : FAIL;
        _analyticsService.Track(Event(kind, offer, purchasable, result.Payment));
        if (isPaid)
        {
            var attributes = Describe("sng_attr_revenue", offer, purchasable);
            attributes["sng_attr_transaction_id"] = result.Payment?.TransactionId ?? string.Empty;
            _singularService.TrackRevenueProduct(purchasable!.InternalProduct!, attributes);
            _singularService.TrackEvent("sng_purchase", attributes);
        }
    }

    private static Dictionary<string, object> Describe(string price, ShopWidgetPayload offer, Purchasable? purchasable) => new()
    {
        [price] = offer.USDValue.ToString(CultureInfo.InvariantCulture),
        ["sng_attr_currency"] = purchasable?.InternalProduct?.Currency ?? string.Empty,
        ["sng_attr_quantity"] = Math.Max(offer.Packs.Count, 1).ToString(CultureInfo.InvariantCulture),
        ["sng_attr_product_id"] = offer.ProductDefinition?.ProductID ?? string.Empty,
        ["sng_attr_pack_name"] = purchasable?.ProductId ?? string.Empty,
    };

    private static IEnumerable<AthleteReward> AthletesIn(ShopWidgetPayload offer) => offer.Packs.Select(pack => pack.Athlete).OfType<AthleteReward>();

    /// <summary>They are told by the names that they have for the player.</summary>
    private async Task MeetAthletes(ShopWidgetPayload offer)
    {
        if (!AthletesIn(offer).Any())
        {
            return;
        }

        await _athletesProvider.UpdateOwnedAthletes();
        foreach (var athlete in AthletesIn(offer))
        {
            athlete.AthleteMetaData = _athletesProvider.GetAthleteData(athlete.Id);
        }
    }

    private PurchaseEventAnalyticEvent Event(
        string kind, ShopWidgetPayload offer, Purchasable? purchasable, StorePurchase? payment = null)
    {
        var signature = purchasable?.ItemSigniature ?? string.Empty;
        var currencies = offer.Packs.FirstOrDefault(pack => pack.Type == RewardType.Currency);
        var skills = offer.Packs.Where(pack => pack.Type == RewardType.SkillsPacks).ToList();
        var athletes = AthletesIn(offer).ToList();
        return new PurchaseEventAnalyticEvent(
            kind,
            signature[..Math.Min(signature.Length, kind == SUCCESS ? BoughtSignatureLength : SignatureLength)],
            purchasable?.InternalProduct?.Currency,
            purchasable?.LocalizedPrice,
            (int)(currencies?.GetCurrency(CurrencyType.Energy)?.Amount ?? 0f),
            (int)(currencies?.GetCurrency(CurrencyType.AthleteXP)?.Amount ?? 0f),
            athletes.Count,
            skills.Count,
            string.Join(',', athletes.Select(
                athlete => athlete.AthleteMetaData?.Name ?? _athletes.AthletesCatalog.GetBallerName(athlete.TemplateId))),
            string.Join(',', skills.Select(pack => pack.Rarity)),
            offer.Name,
            (float)offer.USDValue,
            payment?.TransactionId,
            purchasable?.ProductId,
            "store");
    }
}
