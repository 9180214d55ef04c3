using Client.Features.Rewards.Shop;
using Client.Platform.Analytics;

namespace Client.Features.Rewards.PersonalOffer;

/// <summary>What is told about an offer that was seen or pressed.</summary>
internal static class OfferAnalytics
{
    public static OfferImpressionAnalyticEvent GenerateImpressionAnalyticsEvent(OfferPayload offer)
    {
        var won = offer.Packs.Concat(offer.BonusPacks).ToList();
        return new OfferImpressionAnalyticEvent(
            offer.Segment, (float)offer.USDValue, Cost(offer)?.Amount ?? 0f, Cost(offer)?.Currency, offer.ProductDefinition?.ProductID,
            Sum(won, CurrencyType.Energy), Sum(won, CurrencyType.Gem), Sum(won, CurrencyType.AthleteXP), Sum(won, CurrencyType.Blaze),
            CountSkillPacks(offer));
    }

    /// <summary>Counts only what the offer is about, without what comes on top.</summary>
    public static OfferClickAnalyticEvent GenerateAnalyticsEvent(OfferPayload offer) => new(
        offer.Segment, (float)offer.USDValue, Cost(offer)?.Amount ?? 0f, Cost(offer)?.Currency, offer.ProductDefinition?.ProductID,
        Sum(offer.Packs, CurrencyType.Energy), Sum(offer.Packs, CurrencyType.Gem), Sum(offer.Packs, CurrencyType.AthleteXP),
        Sum(offer.Packs, CurrencyType.Blaze), CountSkillPacks(offer));

    private static MappedCostUSD? Cost(OfferPayload offer) => offer.Costs is [var first, ..] ? first.USD : null;

    private static int Sum(IEnumerable<PackedReward> packs, CurrencyType currency) =>
        packs.Where(pack => pack.Type == RewardType.Currency).Sum(pack => (int)(pack.GetCurrency(currency)?.Amount ?? 0f));

    private static int CountSkillPacks(OfferPayload offer) =>
        offer.Packs.Concat(offer.BonusPacks).Count(pack => pack.Type == RewardType.SkillsPacks);
}
