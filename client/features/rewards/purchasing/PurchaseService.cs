using Client.Core;
using Client.Core.Records;
using Client.Features.Rewards.Shop;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Rewards.Purchasing;

/// <summary>
/// Charges once and delivers once, also when the game ends at any moment in between. It remembers nothing itself: the store knows what is
/// paid for and the server what is delivered, and both know it by the purchase's id.
/// </summary>
[RegisteredAs<IPurchaseService>]
public sealed class PurchaseService(BaseClient client) : BaseService(client.Services), IPurchaseService
{
    // The store may still be writing the receipt.
    private static readonly TimeSpan ValidateDelay = TimeSpan.FromSeconds(0.5);

    // Some stores take a while to note that a payment is closed, and until then do not sell the same thing again.
    private static readonly TimeSpan CloseDelay = TimeSpan.FromSeconds(5);

    private IReadOnlyList<Purchasable> _purchasables = [];
    private bool _isSettingUp;
    private bool _isPurchasing;
    private IServerModule _serverModule = null!;

    public bool IsInitialized { get; private set; }

    private ShopData ShopData => client.GetRecord<ShopData>();

    private IStore Store => client.Modules.Get<IStore>();

    public void SetServerModule(IServerModule serverModule) => _serverModule = serverModule;

    public async Task<bool> SetupPurchasing(PurchasingBacklog backlog)
    {
        if (_isSettingUp)
        {
            return false;
        }

        (_isSettingUp, IsInitialized) = (true, false);
        try
        {
            var items = backlog.ItemDictionary;
            var products = (await Store.GetProducts([.. items.Values.Distinct()])).ToDictionary(product => product.Id);
            _purchasables = [.. items.Select(item => new Purchasable(item.Key, item.Value, products.GetValueOrDefault(item.Value)))];
            IsInitialized = true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            client.Failures.Report(nameof(SetupPurchasing), failure);
        }
        finally
        {
            _isSettingUp = false;
        }

        return IsInitialized;
    }

    public Purchasable? GetPurchasable(string? itemSigniature) =>
        _purchasables.FirstOrDefault(purchasable => purchasable.ItemSigniature == itemSigniature);

    public string? GetLocalizedPrice(string? itemSigniature) => GetPurchasable(itemSigniature)?.LocalizedPrice;

    public Task<PurchaseResult> Purchase(Purchasable? purchasable) => Process(
        purchasable, async (item, product) => await HandleUncompletedTransactions(item) ?? await InternalPurchase(item, product));

    public Task<PurchaseResult> TryAgainPurchase(Purchasable? purchasable) => Process(
        purchasable,
        async (item, product) => await RecoverOpenPurchase(item) ?? await InternalPurchase(item, product));

    public Task RecoverIfNeeded() => client.Attempt(async () =>
    {
        var open = await Store.GetOpenPurchases().WaitAsync(TimeSpan.FromSeconds(ShopData.RecoverTimeout), client.Time);
        foreach (var payment in open)
        {
            if ((await TryToRecover(payment, item: null)).ValidationResponse is { } goods)
            {
                _services.Get<IDataRecordsServiceSetter>().SetRecords(goods);
            }
        }
    });

    private static PurchaseResultType GetResultType(StoreFailureReason reason) => reason switch
    {
        StoreFailureReason.ExistingPurchasePending => PurchaseResultType.ExistingPurchasePending,
        StoreFailureReason.PurchasingUnavailable or StoreFailureReason.ProductUnavailable => PurchaseResultType.ProductUnavailable,
        StoreFailureReason.SignatureInvalid => PurchaseResultType.SignatureInvalid,
        StoreFailureReason.UserCancelled => PurchaseResultType.UserCancelled,
        StoreFailureReason.PaymentDeclined => PurchaseResultType.PaymentDeclined,
        StoreFailureReason.DuplicateTransaction => PurchaseResultType.DuplicateTransaction,
        _ => PurchaseResultType.Unknown,
    };

    /// <summary>One purchase at a time, and what goes wrong in it is its result.</summary>
    private async Task<PurchaseResult> Process(Purchasable? purchasable, Func<Purchasable, StoreProduct, Task<PurchaseResult>> purchase)
    {
        if (purchasable is not { ItemSigniature.Length: > 0, InternalProduct: { } product })
        {
            return Refuse("Can't purchase, bad params");
        }

        if (!IsInitialized)
        {
            return Refuse("Can't purchase while Initializing");
        }

        if (_isPurchasing)
        {
            return Refuse("Can't purchase while purchasing");
        }

        _isPurchasing = true;
        try
        {
            return await purchase(purchasable, product);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            client.Failures.Report(nameof(Purchase), failure);
            return Refuse($"Exception in payment process {failure.Message}");
        }
        finally
        {
            _isPurchasing = false;
        }

        PurchaseResult Refuse(string reason) => new(PurchaseResultType.InternalFailiure, purchasable, reason);
    }

    /// <summary>Lets the server deliver what the player has paid for and has not got yet.</summary>
    /// <returns>What has become of that; none when there is nothing.</returns>
    private async Task<PurchaseResult?> RecoverOpenPurchase(Purchasable item)
    {
        foreach (var payment in (await Store.GetOpenPurchases()).Where(payment => payment.ProductId == item.ProductId))
        {
            var recovered = await TryToRecover(payment, item);

            // One without a name may be somebody else's, and waits for them.
            if (payment.Player.Length > 0 || recovered.Error != ServerErrors.UnknownPurchase)
            {
                return recovered;
            }
        }

        return null;
    }

    /// <returns>What was paid for earlier and has come now, or not yet; none when the player has to pay.</returns>
    private async Task<PurchaseResult?> HandleUncompletedTransactions(Purchasable item)
    {
        var recovered = await RecoverOpenPurchase(item);
        if (recovered?.Error != ServerErrors.UnknownPurchase)
        {
            return recovered;
        }

        // The server will never deliver it. Only people can put that right, and the player may go on.
        await Store.Consume(recovered.Payment!);
        new SupportDesk(client).SendSupportTicket(item, recovered.Payment!);
        await Task.Delay(CloseDelay, client.Time);
        await SetupPurchasing(new PurchasingBacklog(_purchasables.ToDictionary(known => known.ItemSigniature, known => known.ProductId)));
        return null;
    }

    private Task<PurchaseResult> TryToRecover(StorePurchase payment, Purchasable? item) =>
        ValidatePurchaseResult(new PurchaseResult(PurchaseResultType.Recovered, item) { Payment = payment });

    private async Task<PurchaseResult> InternalPurchase(Purchasable item, StoreProduct product)
    {
        var created = await _serverModule.Send(new ServerRequest(new CreatePurchasePayload(item.ItemSigniature)));
        if (!created.IsSuccess)
        {
            return new(PurchaseResultType.ServerError, item, $"Failed purchasing at this time {created.Error}") { Error = created.Error };
        }

        if (created.Data.Records?.GetValueOrDefault("purchase") is not { } purchase)
        {
            return new(PurchaseResultType.ServerError, item, "Expecting response to contain 'purchase' record");
        }

        if (purchase.Read<ShopData>() is not { PurchaseId: { Length: > 0 } purchaseId } order)
        {
            return new(PurchaseResultType.ServerError, item, "Expecting shop record to contain 'id' parameter");
        }

        var answer = await Store.Buy(product, purchaseId, order.RewardedPacks ?? []);
        return answer.Purchase is { } payment
            ? await ValidateWithPatience(new(PurchaseResultType.Success, item, answer.Message) { Payment = payment })
            : new(GetResultType(answer.FailureReason), item, answer.Message);
    }

    /// <summary>The player has paid and is waiting: a server that is in trouble is asked some more times.</summary>
    private async Task<PurchaseResult> ValidateWithPatience(PurchaseResult paid)
    {
        await Task.Delay(ValidateDelay, client.Time);
        var result = await ValidatePurchaseResult(paid);

        // From here on: the first question alone may have taken longer than that.
        var start = client.Time.GetTimestamp();
        var interval = TimeSpan.FromSeconds(ShopData.ValidateFirstInterval);
        while (result.ValidationResponse is null && client.Time.GetElapsedTime(start) < TimeSpan.FromSeconds(ShopData.ValidateTimeout))
        {
            await Task.Delay(interval, client.Time);
            interval *= 2;
            result = await ValidatePurchaseResult(paid);
        }

        return result;
    }

    /// <summary>Lets the server deliver what was paid for.</summary>
    /// <returns>The same with the goods, or why they do not come.</returns>
    private async Task<PurchaseResult> ValidatePurchaseResult(PurchaseResult paid)
    {
        var payment = paid.Payment!;
        var payload = new ValidatePurchasePayload(payment.PurchaseId, payment.Receipt);
        var response = await _serverModule.Send(new ServerRequest(payload, TimeoutStrategy.Long));
        if (!response.IsSuccess)
        {
            var message = $"Server error validating {paid.Purchasable?.Describe(payment)}";
            return paid with { Result = PurchaseResultType.ServerError, Message = message, Error = response.Error };
        }

        await Store.Consume(payment);

        // So that the record holds only the packs of this purchase once its answer is stored.
        ShopData.RewardedPacks = null;
        return paid with { ValidationResponse = response };
    }
}
