using System.Globalization;
using Client.Core;
using Client.Core.Records;
using Client.Server.Session;
using Client.Ui.Screens;
using Newtonsoft.Json.Linq;
using Scene.Assets;

namespace Client.Features.Rewards.Purchasing;

public sealed class PlayMoneyStoreData : BaseDataRecord
{
    public override string GetJSONName() => "play_money_store";
}

/// <summary>The store that comes with the game. It asks as a real one would, and takes no money.</summary>
[RegisteredAs<IStore>]
public sealed class PlayMoneyStore(BaseClient client) : ScreenModule<PlayMoneyStoreData>(client), IStore
{
    private const string OpenPurchasesKey = "play_money_store_open_purchases";

    /// <summary>Several may play on this computer, and the server knows only what each of them has asked for.</summary>
    private string Player => _client.GetRecord<SessionData>().PlayerId ?? string.Empty;

    private IReadOnlyList<StoreOffer> Offers => _client.Settings.Content.Need<StoreCatalogue>("shop").Offers;

    public Task<IReadOnlyList<StoreProduct>> GetProducts(IReadOnlyCollection<string> productIds) =>
        Task.FromResult<IReadOnlyList<StoreProduct>>(
            [.. Offers.Where(offer => productIds.Contains(offer.Id)).Select(offer => offer.ToProduct())]);

    public Task<IReadOnlyList<StorePurchase>> GetOpenPurchases() => Task.FromResult<IReadOnlyList<StorePurchase>>(
        [.. Read().Where(open => open.Player.Length == 0 || open.Player == Player)]);

    public async Task<StoreAnswer> Buy(StoreProduct product, string purchaseId, IReadOnlyList<PackedReward> goods)
    {
        StorePurchase? purchase = null;
        var paid = new TaskCompletionSource();
        var dialog = await OpenScreen<GBStorePurchase>("store_purchase");
        Broadcaster.Broadcast(new AskForPaymentEvent(Offers.First(offer => offer.Id == product.Id), goods, Pay: () =>
        {
            purchase ??= Charge(product, purchaseId);
            paid.TrySetResult();
        }));

        // While the player still sees that it is paid, the goods are on their way.
        await Task.WhenAny(paid.Task, dialog.Closed);
        return new StoreAnswer(purchase, StoreFailureReason.UserCancelled);
    }

    public Task Consume(StorePurchase purchase)
    {
        Write(Read().Where(open => open != purchase));
        return Task.CompletedTask;
    }

    private static StorePurchase ToPurchase(string transactionId, string productId, string purchaseId, string player) =>
        new(transactionId, productId, purchaseId, Receipt: $"play money {transactionId}", player);

    private StorePurchase Charge(StoreProduct product, string purchaseId)
    {
        var purchase = ToPurchase(Guid.NewGuid().ToString(), product.Id, purchaseId, Player);
        Write(Read().Append(purchase));
        return purchase;
    }

    // A line each, so that a damaged one costs no other. Older ones don't name the player.
    private IEnumerable<StorePurchase> Read() =>
        from line in _client.Preferences.GetString(OpenPurchasesKey).Split('\n')
        let words = line.Split(' ', 4)
        where words.Length >= 3
        select ToPurchase(words[0], words[1], words[2], words.ElementAtOrDefault(3) ?? string.Empty);

    private void Write(IEnumerable<StorePurchase> open)
    {
        var lines = open.Select(one => $"{one.TransactionId} {one.ProductId} {one.PurchaseId} {one.Player}");
        _client.Preferences.SetString(OpenPurchasesKey, string.Join('\n', lines));
        _client.Preferences.Save();
    }
}

/// <summary>What the store sells: the same table from which the game server delivers.</summary>
public sealed record StoreCatalogue(IReadOnlyList<StoreOffer> Offers) : IAsset<StoreCatalogue>
{
    public static string Folder => "game";

    public static string Extension => ".json";

    public static StoreCatalogue Read(AssetFile file) => file.ReadJson<JObject>().ToObject<StoreCatalogue>()!;
}

/// <param name="Id">The product's id.</param>
/// <param name="Room">What kind of thing it is: "energy", "gems", "offers", "personal" or "season".</param>
/// <param name="Title">Its name on cards.</param>
/// <param name="Name">Its name in the store, where that is another one.</param>
/// <param name="Usd">Its price.</param>
public sealed record StoreOffer(string Id, string Room, string Title, string? Name, decimal Usd)
{
    public StoreProduct ToProduct() => new(Id, Usd.ToString("$0.00", CultureInfo.InvariantCulture), "USD");
}
