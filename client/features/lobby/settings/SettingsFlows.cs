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
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IInboxModule _inbox = null!;
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ITournamentModule _tournament = null!;
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly ISeasonPassModule _seasonPass = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    public CloseAllScreensFlow(BaseClient client)
        : base(client)
    {
        AddNext(_lobby.CloseLobby);
        AddParallel(_inbox.CloseScene);
        AddParallel(_missions.HideQuests);
        AddParallel(_lineUp.CloseScene);
        AddParallel(_tournament.CloseScene);
        AddParallel(_collection.CloseBallersCollection);
        AddParallel(() => _collection.CloseBallerScreen(clearOpenedSkinId: true));
        AddParallel(_shop.Close);
        AddParallel(_identity.ClosePopup);
        AddParallel(_upgrades.CloseScene);
        AddParallel(_seasonPass.CloseScene);

        // From a summary the way may have led through the upgrades: left behind, it would come up again with the next one.
        AddParallel(_summary.CloseMatchSummary);

        // From a pack the way may have led to an athlete, and from there to here: what else was in it is still to be seen.
        AddParallel(_rewards.ShowRewards);
    }
}
