using Client.Core;
using Client.Core.Records;
using Client.Features.Ballers.Unlock;
using Client.Features.Rewards.Shop;
using Client.Server;

namespace Client.Features.Rewards.Purchasing;

/// <summary>Delivers what was paid for, and shows it.</summary>
internal sealed class Till(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IBallerUnlockModule _unlocks = null!;

    /// <summary>
    /// Ends when the player has seen everything. A failure on the way is only reported: the payment counts, and must not be asked for
    /// again.
    /// </summary>
    /// <param name="goods">The server's answer to the payment.</param>
    /// <param name="localPlacementId">Where currencies appear, if not on a screen of their own.</param>
    /// <param name="isInStore">Whether it stood among other offers.</param>
    public Task HandOver(ServerResponse goods, string? localPlacementId, bool isInStore) => _client.Attempt(
        async () =>
        {
            _records.SetRecords(goods);
            await _rewards.ShowRewards(
                _client.GetRecord<ShopData>().RewardedPacks,
                localPlacementId,
                showOpaqueBackground: isInStore,
                rewardOrigin: isInStore ? "store" : RewardsClaimSettings.UnknownOrigin);
            await _unlocks.ShowProgression();
        },
        "goods");
}
