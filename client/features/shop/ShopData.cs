using Client.Core.Records;
using Client.Features.Lobby;
using Client.Features.Offers;
using Client.Ui.Components;
using Newtonsoft.Json;

namespace Client.Features.Shop;

/// <summary>Everything that can be bought, in the order of the shop's row.</summary>
public sealed class ShopData : BaseDataRecord
{
    public const string JsonName = "gameStore";
    public const string ShopPath = "Shop Scene";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ShopOffer> Offers { get; private set; } = [];

    /// <summary>All that the server calls the shop. Under any of these an answer to a purchase brings the goods.</summary>
    public static IReadOnlyList<string> Names { get; } = [JsonName, "shopScene", "purchasedItems"];

    public override IReadOnlyList<string> JsonAliases => [.. Names.Skip(1)];

    public override string GetJSONName() => JsonName;
}

public enum ShopRoom
{
    Offers = 0,
    Energy = 1,
    Gems = 2,
}

/// <param name="Id">The server's name for it.</param>
/// <param name="RoomID">The part of the shop where it stands, in the server's words.</param>
/// <param name="Payload">What it holds and costs.</param>
/// <param name="Asset">Its kind of card.</param>
public sealed record ShopOffer(string Id, string? RoomID, OfferPayload Payload, string? Asset = null)
{
    private const string SoldForMoney = "purchase_offer";

    /// <summary>Whether it has all that the store and the shop have to know.</summary>
    [JsonIgnore]
    public bool IsForSale => Payload is { Type: SoldForMoney, OfferId: not null, Signature: not null, ProductDefinition: not null };

    /// <summary>Whether it holds several things, and has the tall card for that.</summary>
    [JsonIgnore]
    public bool IsBundle => IsRoomKnown && Room == ShopRoom.Offers;

    /// <summary>The view of its card.</summary>
    [JsonIgnore]
    public string Card => IsBundle ? $"{Asset}_offer" : $"{Asset}";

    /// <summary>Offers for a part that this game does not know yet stand among the bundles, if there are any.</summary>
    [JsonIgnore]
    public ShopRoom Room => IsRoomKnown ? Enum.Parse<ShopRoom>(RoomID!, ignoreCase: true) : ShopRoom.Offers;

    [JsonIgnore]
    public bool IsRoomKnown => Enum.TryParse<ShopRoom>(RoomID, ignoreCase: true, out _);
}

public sealed class ShopComponentData : ComponentDataRecord
{
    public override string GetJSONName() => "shop_components";
}

/// <summary>All that stands at a fixed place in the shop.</summary>
public sealed class ShopTopBarData : TopBarData;

public sealed class ShopComponentParser() : ComponentParser(
    new Dictionary<string, Type> { ["gameStoreTopBar"] = typeof(ShopTopBarData) }, "topBar");
