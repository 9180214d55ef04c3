using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers;
using Client.Features.Ballers.Upgrades;
using Client.Features.Lobby.Identity;
using Client.Features.Lobby.LineUp;
using Client.Features.Missions;
using Client.Features.Rewards;
using Client.Features.Rewards.Shop;
using Client.Features.Season;
using Client.Features.Season.Inbox;
using Client.Features.Season.Tournament;
using Client.Features.Summary;

namespace Client.Features.Lobby.Settings;

/// <summary>Takes away whichever menus are open.</summary>
public sealed class CloseAllScreensFlow : SequenceFlow
{
    public CloseAllScreensFlow(BaseClient client)
        : base(client)
    {
        var collection = client.Modules.Get<IBallersCollectionModule>();
        AddNext(client.Modules.Get<ILobbyModule>().CloseLobby);
        AddParallel(client.Modules.Get<IInboxModule>().CloseScene);
        AddParallel(client.Modules.Get<IMissionModule>().HideQuests);
        AddParallel(client.Modules.Get<ILineUpModule>().CloseScene);
        AddParallel(client.Modules.Get<ITournamentModule>().CloseScene);
        AddParallel(collection.CloseBallersCollection);
        AddParallel(() => collection.CloseBallerScreen(clearOpenedSkinId: true));
        AddParallel(client.Modules.Get<IShopModule>().Close);
        AddParallel(client.Modules.Get<IPlayerIdentityModule>().ClosePopup);
        AddParallel(client.Modules.Get<IBallersUpgradeModule>().CloseScene);
        AddParallel(client.Modules.Get<ISeasonPassModule>().CloseScene);

        // From a summary the way may have led through the upgrades: left behind, it would come up again with the next one.
        AddParallel(client.Modules.Get<IMatchSummaryModule>().CloseMatchSummary);

        // From a pack the way may have led to an athlete, and from there to here: what else was in it is still to be seen.
        AddParallel(client.Modules.Get<IRewardsModule>().ShowRewards);
    }
}
