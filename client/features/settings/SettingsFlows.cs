using Client.Core;
using Client.Core.Flows;
using Client.Features.Collection;
using Client.Features.Identity;
using Client.Features.Inbox;
using Client.Features.LineUp;
using Client.Features.Lobby;
using Client.Features.Missions;
using Client.Features.Ranks;
using Client.Features.Rewards;
using Client.Features.Season;
using Client.Features.Shop;
using Client.Features.Summary;
using Client.Features.Tournament;
using Client.Features.Upgrades;
using Client.Ui.Screens;

namespace Client.Features.Settings;

/// <summary>Takes away whichever menus are open, and what waits behind them.</summary>
public sealed class CloseAllScreensFlow : SequenceFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IInboxModule _inbox = null!;
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ITournamentModule _tournament = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;
    [Neighbour] private readonly IBallerScreenModule _ballerScreen = null!;
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly ISeasonPassModule _seasonPass = null!;
    [Neighbour] private readonly IRanksModule _ranks = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    public CloseAllScreensFlow(BaseClient client)
        : base(client)
    {
        AddNext(_lobby.CloseLobby);
        AddParallel(_inbox.CloseScene);
        AddParallel(_missions.HideQuests);
        AddParallel(_lineUp.CloseScene);
        AddParallel(_tournament.CloseScene);
        AddParallel(_collection.CloseBallersCollection);
        AddParallel(_ballerScreen.CloseBallerScreen);
        AddParallel(_shop.Close);
        AddParallel(_identity.ClosePopup);
        AddParallel(_upgrades.CloseScene);
        AddParallel(_seasonPass.CloseScene);
        AddParallel(_ranks.Close);
        AddParallel(_summary.CloseMatchSummary);

        // A prize that has made room for one of them is still to be seen.
        AddParallel(_rewards.ShowRewards);
    }
}

/// <summary>From any screen straight to a room. When that cannot be opened, there is always the lobby.</summary>
public sealed class ShortcutFlow : ScreenFlow
{
    public ShortcutFlow(BaseClient client, string destination, Func<Task<bool>> open)
        : base(client, "settings", destination)
    {
        AddFallback(new BackToLobbyFlow(client));
        AddNext(new CloseAllScreensFlow(client).ExecuteAsync);
        AddNeeded(open);
    }
}
