/*
 * Turns the server's data for a purchase offer into the named fields of a shop card. Map reads the
 * payload once and passes it to AddPrice, to AddPile for each of three currencies and to
 * AddSkillzPacks, which add their fields to the same widget. AddPile and AddSkillzPacks also
 * return whether they found anything, and Map builds the flags for the bottom rewards from that.
 * The flags are added in either case, but details can be missing, so a reader has to look at the
 * flag first.
 */
using Client.Core.Records;
using Client.Features.Rewards.Purchasing;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>What the shop's cards say about an offer, by the names of their fields.</summary>
public sealed class ShopWidgetMapper(IHaveLocalizedPrice localizedPriceGetter) : IFlexWidgetMapper
{
    public const string SigniatureId = "Signature";
    public const string PriceTagID = "PriceTag";
    public const string LocalizedPriceID = "LocalizedPrice";
    public const string HasCutPriceId = "HasCutPrice";
    public const string OriginalPriceId = "OriginalPrice";
    public const string DiscountPercentageId = "DiscountPercentage";
    public const string HasEnergyId = "HasEnergy";
    public const string EnergyAmountId = "EnergyAmount";
    public const string EnergyPileSizeId = "EnergyPileSize";
    public const string HasExtraEnergyId = "HasExtraEnergy";
    public const string OriginalEnergyAmountId = "OriginalEnergyAmount";
    public const string ExtraEnergyPercentageId = "ExtraEnergyPercentage";
    public const string HasAthleteXpId = "HasAthleteXp";
    public const string AthleteXpAmountId = "AthleteXpAmount";
    public const string AthleteXpPileSizeId = "AthleteXpPileSize";
    public const string HasExtraAthleteXpId = "HasExtraAthleteXp";
    public const string OriginalAthleteXpAmountId = "OriginalAthleteXpAmount";
    public const string ExtraAthleteXpPercentageId = "ExtraAthleteXpPercentage";
    public const string HasGemsId = "HasGems";
    public const string GemsAmountId = "GemsAmount";
    public const string GemsPileSizeId = "GemsPileSize";
    public const string HasExtraGemsId = "HasExtraGems";
    public const string OriginalGemsAmountId = "OriginalGemsAmount";
    public const string ExtraGemsPercentageId = "ExtraGemsPercentage";
    public const string AmountOfSkillzPacksId = "AmountOfSkillzPacks";
    public const string FirstSkillzPackRarityId = "FirstSkillzPackRarity";
    public const string SecondSkillzPackRarityId = "SecondSkillzPackRarity";
    public const string HasBottomRewardsId = "HasBottomRewards";
    public const string HasSkillzPacksId = "HasSkillzPacks";
    public const string ExpirationTimeId = "ExpirationTime";
    public const string BundleNameId = "BundleName";

    /// <summary>
    /// The first string is searched for in a pack's asset name, the others are field names. All are
    /// plain strings, so the compiler does not notice two in the wrong order.
    /// </summary>
    private static readonly PileIds Energy = new(
        "energy", HasEnergyId, EnergyAmountId, EnergyPileSizeId, HasExtraEnergyId, OriginalEnergyAmountId, ExtraEnergyPercentageId);

    private static readonly PileIds AthleteXp = new(
        "athlete_xp", HasAthleteXpId, AthleteXpAmountId, AthleteXpPileSizeId, HasExtraAthleteXpId, OriginalAthleteXpAmountId,
        ExtraAthleteXpPercentageId);

    private static readonly PileIds Gems = new(
        "gem", HasGemsId, GemsAmountId, GemsPileSizeId, HasExtraGemsId, OriginalGemsAmountId, ExtraGemsPercentageId);

    public bool CanMap(string? widgetType) => widgetType == ShopWidgetPayload.PurchaseOffer;

    /// <returns>The fields, and for what they cannot say the whole offer.</returns>
    public WidgetData Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<ShopWidgetPayload>()!;
        var widget = new TypedWidgetData<ShopWidgetPayload>
        {
            Type = serverData.Id ?? string.Empty,
            Asset = serverData.Asset ?? string.Empty,
            MappedPayload = payload,
        };
        widget.AddField(SigniatureId, payload.Signature);
        AddPrice(widget, payload);
        // An offer without an end gets no expiration field at all, rather than one with the
        // default time.
        if (payload.EndsAt != default)
        {
            widget.AddField(ExpirationTimeId, payload.EndsAt);
        }

        AddPile(widget, payload, CurrencyType.Energy, Energy);
        var hasAthleteXp = AddPile(widget, payload, CurrencyType.AthleteXP, AthleteXp);
        AddPile(widget, payload, CurrencyType.Gem, Gems);
        var hasSkillzPacks = AddSkillzPacks(widget, payload);
        // Only athlete XP and skillz packs count as bottom rewards; what AddPile returns for
        // energy and gems is not used.
        widget.AddField(HasBottomRewardsId, hasAthleteXp || hasSkillzPacks);
        widget.AddField(HasSkillzPacksId, hasSkillzPacks);
        widget.AddField(BundleNameId, payload.State switch
        {
            PurchasePayload.LoginState => "STARTER BUNDLE",
            PurchasePayload.OutOfEnergyState => "NEED MORE ENERGY ?",
            var title => title,
        });
        return widget;
    }

    public static string FormatWidgetNumber(int number) => $"{number:N0}";

    /// <returns>Whether there is any of it.</returns>
    private static bool AddPile(WidgetData widget, ShopWidgetPayload payload, CurrencyType currency, PileIds ids)
    {
        // Bonus packs come after the normal ones and the last match wins, so with an energy pack
        // in both lists the bonus one is shown. Amounts are not added up. The match is
        // case-sensitive.
        var pile = payload.Packs.Concat(payload.BonusPacks)
            .LastOrDefault(pack => pack.Type == RewardType.Currency && pack.PackAsset.Contains(ids.Pack, StringComparison.Ordinal));

        // There is more than usual only of what the offer is about.
        var isExtra = payload.Sale.Type == ShopSaleType.ExtraRewards && payload.Packs.Any(pack => pack.GetCurrency(currency) is not null);
        // Both flags are added even without a pile; the amounts, the size and the percentage are
        // then left out.
        widget.AddField(ids.Has, pile is not null);
        widget.AddField(ids.HasExtra, isExtra);
        if (pile is null)
        {
            return false;
        }

        // Counts as zero when the pack's asset matches but it holds none of this currency. The
        // casts to int below cut off fractions: an extra pile of 33 with a multiplier of 1.5 makes
        // 49.5 and shows 49.
        var amount = (decimal)(pile.GetCurrency(currency)?.Amount ?? 0f);
        (string Id, object Value)[] sizes =
        [
            (ids.Amount, FormatWidgetNumber((int)(amount * (isExtra ? payload.Multiplier : 1m)))),
            (ids.PileSize, pile.GetPackAssetSize()),
        ];
        // For gems the pile size is added before the amount, for the other currencies after it.
        // PileIds is a record, so this compares the names and not the reference.
        foreach (var (id, value) in ids == Gems ? sizes.Reverse() : sizes)
        {
            widget.AddField(id, value);
        }

        widget.AddField(ids.OriginalAmount, FormatWidgetNumber((int)amount));
        // A rewards multiplier of 1.5 gives 50, and one of 1 gives 0. This and the original amount
        // are added without a sale too, so HasExtra tells whether they apply.
        widget.AddField(ids.ExtraPercentage, (int)((payload.Sale.RewardsMultiplier - 1m) * 100m));
        return true;
    }

    /// <inheritdoc cref="AddPile"/>
    private static bool AddSkillzPacks(WidgetData widget, ShopWidgetPayload payload)
    {
        var packs = payload.Packs.Concat(payload.BonusPacks).Where(pack => pack.Type == RewardType.SkillsPacks).ToList();
        widget.AddField(AmountOfSkillzPacksId, packs.Count);
        // Zip stops at the shorter side: one pack fills only the first rarity, and of three packs
        // the last is counted above but has no rarity field.
        foreach (var (id, pack) in new[] { FirstSkillzPackRarityId, SecondSkillzPackRarityId }.Zip(packs))
        {
            widget.AddField(id, (int)pack.GetPackRarity());
        }

        return packs.Count > 0;
    }

    private void AddPrice(WidgetData widget, ShopWidgetPayload payload)
    {
        var isCut = payload.Sale.Type == ShopSaleType.CutPrice;
        widget.AddField(PriceTagID, payload.USDPriceString);
        widget.AddField(LocalizedPriceID, localizedPriceGetter.GetLocalizedPrice(payload.Signature));
        widget.AddField(HasCutPriceId, isCut);
        // Without a cut price the original price and the discount are left out, and only the flag
        // says so.
        if (isCut)
        {
            widget.AddField(OriginalPriceId, payload.USDOriginalPriceString);
            widget.AddField(DiscountPercentageId, payload.Sale.Percent(payload.USDValue));
        }
    }

    /// <summary>The names of what is told about one currency, and the word by which its packs are known.</summary>
    private sealed record PileIds(
        string Pack, string Has, string Amount, string PileSize, string HasExtra, string OriginalAmount, string ExtraPercentage);
}
