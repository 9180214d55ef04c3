using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Features.Missions;
using Client.Features.Missions.Ranks;
using Client.Features.Rewards.Shop;
using Client.Features.Season;
using Client.Features.Season.Tournament;

namespace Client.Features.Lobby;

/// <summary>What lies behind each button of the lobby.</summary>
internal static class LobbyWays
{
    public static readonly IReadOnlyDictionary<LobbyButtons, Func<IFlowFactory, SequenceFlow>> Flows =
        new Dictionary<LobbyButtons, Func<IFlowFactory, SequenceFlow>>
        {
            [LobbyButtons.Drillz] = flows => flows.Create<OpenMissionsFlow>(),
            [LobbyButtons.RankRoom] = flows => flows.Create<OpenRankRoomFromLobbyFlow>("lobby_rank_scene_button"),
            [LobbyButtons.Shop] = flows => flows.Create<OpenShopFromLobbyFlow>("main_lobby"),
            [LobbyButtons.BallersCollection] = flows => flows.Create<OpenBallersCollectionFlow>(),
            [LobbyButtons.Lineup] = flows => flows.Create<OpenLineUpFlow>(),
            [LobbyButtons.SeasonPass] = flows => flows.Create<OpenSeasonPassFlow>(),
            [LobbyButtons.Tournament] = flows => flows.Create<OpenTournamentFromLobbyFlow>(),
        };
}
