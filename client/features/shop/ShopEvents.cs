namespace Client.Features.Shop;

public sealed record ShowShopRoomEvent(ShopRoom Room);

public sealed record PopulateShopEvent(IReadOnlyList<ShopOffer> Offers);

public sealed record ShowPurchaseErrorEvent(ShopOffer Offer);
