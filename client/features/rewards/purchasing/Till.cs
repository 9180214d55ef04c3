using Client.Core;
using Client.Core.Records;
using Client.Features.Ballers.Unlock;
using Client.Features.Rewards.Shop;
using Client.Server;

namespace Client.Features.Rewards.Purchasing;

/// <summary>Hands over what was paid for, on whatever screen that was.</summary>
internal sealed class Till(BaseClient client)
{
    /// <summary>Ends when the player has seen everything. A failure on the way asks nobody to pay again.</summary>
    /// <param name="goods">The server's answer to the payment.</param>
    /// <param name="localPlacementId">Where currencies appear, if not on a screen of their own.</param>
    /// <param name="isInStore">Whether it stood among other offers.</param>
    public Task HandOver(ServerResponse goods, string? localPlacementId, bool isInStore) => client.Attempt(
        async () =>
        {
            client.Services.Get<IDataRecordsServiceSetter>().SetRecords(goods);
            await client.Modules.Get<IRewardsModule>().ShowRewards(
                client.GetRecord<ShopData>().RewardedPacks,
                localPlacementId,
                showOpaqueBackground: isInStore,
                rewardOrigin: isInStore ? "store" : RewardsClaimSettings.UnknownOrigin);
            await client.Modules.Get<IBallerUnlockModule>().ShowProgression();
        },
        "goods");
}
