namespace Client.Features.Rewards.Purchasing;

/// <summary>
/// A store that takes money, as far as the game has to do with it. What has been paid for stays open there until it is consumed, whatever
/// happens to the game or the computer meanwhile.
/// </summary>
public interface IStore
{
    /// <summary>Those of the products that are for sale. Fails when the store cannot be reached.</summary>
    Task<IReadOnlyList<StoreProduct>> GetProducts(IReadOnlyCollection<string> productIds);

    Task<IReadOnlyList<StorePurchase>> GetOpenPurchases();

    /// <summary>Asks the player to pay.</summary>
    /// <param name="product">What is bought.</param>
    /// <param name="purchaseId">What the game server knows the purchase by. It stays with the purchase.</param>
    /// <param name="goods">What the player gets for it today, if the game server says so.</param>
    Task<StoreAnswer> Buy(StoreProduct product, string purchaseId, IReadOnlyList<PackedReward> goods);

    /// <summary>The goods have arrived.</summary>
    Task Consume(StorePurchase purchase);
}

/// <param name="Id">The store's own name for it.</param>
/// <param name="LocalizedPrice">As the player reads it.</param>
/// <param name="Currency">Its ISO code.</param>
public sealed record StoreProduct(string Id, string LocalizedPrice, string Currency);

/// <summary>Something that has been paid for.</summary>
/// <param name="TransactionId">The store's number for the payment.</param>
/// <param name="ProductId">What was bought.</param>
/// <param name="PurchaseId">What the game server knows it by.</param>
/// <param name="Receipt">Proves the payment to the game server.</param>
/// <param name="Player">Who has paid; empty when the store cannot tell.</param>
public sealed record StorePurchase(string TransactionId, string ProductId, string PurchaseId, string Receipt, string Player);

/// <summary>Why a store has sold nothing.</summary>
public enum StoreFailureReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}

/// <param name="Purchase">There only when the player has paid.</param>
/// <param name="FailureReason">Why not, otherwise.</param>
/// <param name="Message">What the store says to a developer.</param>
public sealed record StoreAnswer(
    StorePurchase? Purchase, StoreFailureReason FailureReason = StoreFailureReason.Unknown, string Message = "");
