using Client.Server;

namespace Client.Features.Rewards.Purchasing;

public interface IHaveLocalizedPrice
{
    /// <summary>What the store asks for an offer; none when it does not sell it.</summary>
    string? GetLocalizedPrice(string? itemSigniature);
}

/// <summary>The game's one road to the store: the server notes the purchase, the player pays, the server delivers.</summary>
public interface IPurchaseService : IHaveLocalizedPrice
{
    /// <summary>Who delivers. There is no purchase before.</summary>
    void SetServerModule(IServerModule serverModule);

    /// <summary>The store is ready.</summary>
    bool IsInitialized { get; }

    /// <summary>Readies the store for these offers, in place of those before. False when that fails or is under way already.</summary>
    Task<bool> SetupPurchasing(PurchasingBacklog backlog);

    Purchasable? GetPurchasable(string? itemSigniature);

    /// <summary>
    /// Lets the player pay, and the server deliver. What was paid for before and never came is delivered instead, without another
    /// payment. It never fails: what went wrong is the result's.
    /// </summary>
    Task<PurchaseResult> Purchase(Purchasable? purchasable);

    /// <summary>The same after a failure. An open payment is only delivered: to pay once more takes a new <see cref="Purchase"/>.</summary>
    Task<PurchaseResult> TryAgainPurchase(Purchasable? purchasable);

    /// <summary>Delivers what was paid for before the game ended. Never fails: what cannot be delivered now waits.</summary>
    Task RecoverIfNeeded();
}

/// <param name="ItemDictionary">Store products by the offers' signatures.</param>
public sealed record PurchasingBacklog(IReadOnlyDictionary<string, string> ItemDictionary);

/// <summary>An offer that can be bought.</summary>
/// <param name="ItemSigniature">What the game server knows the offer by.</param>
/// <param name="ProductId">What the store knows it by.</param>
/// <param name="InternalProduct">None when the store does not sell it.</param>
public sealed record Purchasable(string ItemSigniature, string ProductId, StoreProduct? InternalProduct)
{
    public string? LocalizedPrice => InternalProduct?.LocalizedPrice;

    public override string ToString() => Describe(payment: null);

    /// <param name="payment">None before anything has been paid.</param>
    public string Describe(StorePurchase? payment) => $"Purchasable ItemSigniature:{ItemSigniature}\nProductId:{ProductId}\n" +
        $"ProductInternal:{(InternalProduct is null && payment is null ? string.Empty : GetProductInformation(payment))}";

    /// <summary>Line by line, as the support desk reads it from all stores. This one restores no purchases.</summary>
    private string GetProductInformation(StorePurchase? payment) => $"""
        ProductId:{ProductId}
        transactionID:{payment?.TransactionId}
        hasReceipt:{payment?.Receipt.Length > 0}
        appleProductIsRestored:False
        appleOriginalTransactionID:
        availableToPurchase:{InternalProduct is not null}
        receipt:{payment?.Receipt}
        localizedPriceString:{LocalizedPrice}

        """;
}

public enum PurchaseResultType
{
    Success = 0,
    InternalFailiure = 1,
    ServerError = 2,

    /// <summary>The payment was taken back, or is still to come.</summary>
    DontSupportRefundsOrDeffered = 3,

    /// <summary>Paid for earlier and delivered now.</summary>
    Recovered = 4,

    PurchasingUnavailable = 5,
    ExistingPurchasePending = 6,
    ProductUnavailable = 7,
    SignatureInvalid = 8,
    UserCancelled = 9,
    PaymentDeclined = 10,
    DuplicateTransaction = 11,
    Unknown = 12,
}

/// <param name="Result">How it ended.</param>
/// <param name="Purchasable">What was to be bought.</param>
/// <param name="Message">Tells a developer more.</param>
public sealed record PurchaseResult(PurchaseResultType Result, Purchasable? Purchasable, string Message = "")
{
    /// <summary>The payment, once there is one.</summary>
    public StorePurchase? Payment { get; init; }

    /// <summary>Why the server does not sell or deliver.</summary>
    public ErrorData? Error { get; init; }

    /// <summary>The server's answer with the goods; none when there are none. Taking its records in is the caller's part.</summary>
    public ServerResponse? ValidationResponse { get; init; }

    public override string ToString() => $"Purchase Result: {Result}\nMessage: {Message}\nPurchasable: {Purchasable?.Describe(Payment)}";
}
