using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers;
using Client.Features.Ballers.Upgrades;
using Client.Features.Lobby.Identity;
using Client.Features.Lobby.LineUp;
using Client.Features.Missions;
using Client.Features.Missions.Ranks;
using Client.Features.Rewards;
using Client.Features.Rewards.Shop;
using Client.Features.Season;
using Client.Features.Season.Inbox;
using Client.Features.Season.Tournament;
using Client.Features.Summary;

namespace Client.Features.Lobby.Settings;

/// <summary>Takes away whichever menus are open, and what waits behind them.</summary>
public sealed class CloseAllScreensFlow : SequenceFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IInboxModule _inbox = null!;
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ITournamentModule _tournament = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly ISeasonPassModule _seasonPass = null!;
    [Neighbour] private readonly IRanksModule _ranks = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    /// <param name="client">The root object.</param>
    /// <param name="staying">The module whose screen has just come, if one has.</param>
    public CloseAllScreensFlow(BaseClient client, object? staying = null)
        : base(client)
    {
        (object Module, Action Close)[] screens =
        [
            (_lobby, _lobby.CloseLobby),
            (_inbox, _inbox.CloseScene),
            (_missions, _missions.HideQuests),
            (_lineUp, _lineUp.CloseScene),
            (_tournament, _tournament.CloseScene),
            (_collection, _collection.CloseBallersCollection),
            (_shop, _shop.Close),
            (_identity, _identity.ClosePopup),
            (_upgrades, _upgrades.CloseScene),
            (_seasonPass, _seasonPass.CloseScene),
            (_ranks, _ranks.Close),
            (_summary, _summary.CloseMatchSummary),
        ];
        foreach (var (_, close) in screens.Where(screen => screen.Module != staying))
        {
            AddParallel(close);
        }

        // No way from the menu leads to a single athlete.
        AddParallel(_collection.CloseBallerScreen);

        // A prize that has made room for one of them is still to be seen.
        AddParallel(_rewards.ShowRewards);
    }
}
