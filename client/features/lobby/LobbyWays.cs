using Client.Core.Flows;
using Client.Features.Collection;
using Client.Features.Inbox;
using Client.Features.LineUp;
using Client.Features.Missions;
using Client.Features.Ranks;
using Client.Features.Season;
using Client.Features.Shop;
using Client.Features.Tournament;

namespace Client.Features.Lobby;

/// <summary>What lies behind each button of the lobby. A button without a way is not shown.</summary>
internal static class LobbyWays
{
    public static readonly IReadOnlyDictionary<LobbyButtons, Func<IFlowFactory, SequenceFlow>> Flows =
        new Dictionary<LobbyButtons, Func<IFlowFactory, SequenceFlow>>
        {
            [LobbyButtons.Drillz] = flows => flows.Create<OpenMissionsFlow>(),
            [LobbyButtons.Quests] = flows => flows.Create<OpenQuestsFlow>(),
            [LobbyButtons.RankRoom] = flows => flows.Create<OpenRankRoomFromLobbyFlow>("lobby_rank_scene_button"),
            [LobbyButtons.Shop] = flows => flows.Create<OpenShopFromLobbyFlow>("main_lobby", ShopAnchor.Offers),
            [LobbyButtons.BallersCollection] = flows => flows.Create<OpenBallersCollectionFlow>(),
            [LobbyButtons.Lineup] = flows => flows.Create<OpenLineUpFlow>(),
            [LobbyButtons.Inbox] = flows => flows.Create<OpenInboxFlow>(),
            [LobbyButtons.SeasonPass] = flows => flows.Create<OpenSeasonPassFlow>(),
            [LobbyButtons.Tournament] = flows => flows.Create<OpenTournamentFromLobbyFlow>(),
        };
}
