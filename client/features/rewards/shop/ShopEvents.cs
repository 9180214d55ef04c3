namespace Client.Features.Rewards.Shop;

/// <summary>A part of the shop's row.</summary>
public enum ShopAnchor
{
    /// <summary>The offers, or what there is if there are none.</summary>
    Default = 0,
    Offers = 1,
    Energy = 2,
    Gems = 3,
}

/// <param name="Visible">Off while other screens are shown to which the player came from here.</param>
/// <param name="ShowedAnchor">Where the player wants to go.</param>
public sealed record ShopVisibilityEvent(bool Visible, ShopAnchor ShowedAnchor = ShopAnchor.Default);

public sealed record CloseShopEvent;

/// <summary>The shop answers, if there is one.</summary>
public sealed record FindShopGbEvent
{
    public GBLobbyShop? Shop { get; set; }
}

/// <summary>The shop answers with the card that it has for an offer.</summary>
public sealed record FindPurchaseWidgetEvent(string OfferId)
{
    public PurchaseWidget? FlexWidget { get; set; }
}

public sealed record AddPurchaseWidgetEvent(string OfferId, PurchaseWidget FlexWidget);

/// <summary>All cards are there.</summary>
/// <param name="GemsWidgetsVisible">Whether there are gems for sale.</param>
/// <param name="EnergyWidgetsVisible">The same for energy.</param>
/// <param name="OfferWidgetsVisible">The same for all else.</param>
/// <param name="ExistingOfferIds">Cards of other offers have to go.</param>
public sealed record PopulateShopStructureEvent(
    bool GemsWidgetsVisible, bool EnergyWidgetsVisible, bool OfferWidgetsVisible, IReadOnlyCollection<string> ExistingOfferIds);

/// <summary>A purchase did not go through. The player may try again.</summary>
public sealed record ShowPurchaseErrorEvent(PurchaseWidget Widget);
