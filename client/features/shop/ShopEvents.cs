namespace Client.Features.Shop;

/// <param name="Room">Where the player wants to go.</param>
/// <param name="IsFromHere">Whoever is in the shop, and not on the way into it, may be there already.</param>
public sealed record ShowShopRoomEvent(ShopRoom Room, bool IsFromHere = false);

public sealed record PopulateShopEvent(IReadOnlyList<ShopOffer> Offers);

public sealed record ShowPurchaseErrorEvent(ShopOffer Offer);
