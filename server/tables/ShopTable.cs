namespace Server.Tables;

/// <summary>Something for sale. All prices are play money.</summary>
/// <param name="Room">
/// The part of the shop: "offers", "energy", "gems"; "personal" for offers that come by themselves, "season" for what the season sells.
/// </param>
/// <param name="Title">Shown on the card; of a personal offer the moment it comes in: "login" or "out-of-energy".</param>
/// <param name="CutFrom">The price before, if it has been cut.</param>
/// <param name="Name">What the store calls it, where the title is no name.</param>
public sealed record ShopOffer(
    string Id,
    string Room,
    string Asset,
    string Title,
    double Usd,
    Reward Reward,
    Reward? Bonus = null,
    double? CutFrom = null,
    string? Name = null);

public sealed record ShopTable(IReadOnlyList<ShopOffer> Offers)
{
    /// <summary>Opens the premium prizes of one season.</summary>
    public ShopOffer SuperPass => Offers.First(offer => offer.Reward.SuperPass);

    public ShopOffer? Find(string id) => Offers.FirstOrDefault(offer => offer.Id == id);
}
