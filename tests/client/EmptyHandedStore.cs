using Client.Core;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;

namespace Tests.Client;

/// <summary>A store that has everything and sells nothing.</summary>
public sealed class EmptyHandedStore(BaseClient client) : BaseModule(client), IStore
{
    public StoreFailureReason Reason { get; init; }

    /// <summary>Whether it cannot be reached.</summary>
    public bool IsClosed { get; set; }

    public override bool IsModuleEnabled => true;

    public Task<IReadOnlyList<StoreProduct>> GetProducts(IReadOnlyCollection<string> productIds) => IsClosed
        ? Task.FromException<IReadOnlyList<StoreProduct>>(new IOException("closed"))
        : Task.FromResult<IReadOnlyList<StoreProduct>>([.. productIds.Select(id => new StoreProduct(id, "$1", "USD"))]);

    public Task<IReadOnlyList<StorePurchase>> GetOpenPurchases() => Task.FromResult<IReadOnlyList<StorePurchase>>([]);

    public Task<StoreAnswer> Buy(StoreProduct product, string purchaseId, IReadOnlyList<PackedReward> goods) =>
        Task.FromResult(new StoreAnswer(Purchase: null, Reason));

    public Task Consume(StorePurchase purchase) => Task.CompletedTask;
}
