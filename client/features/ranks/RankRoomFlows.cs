using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Ranks;

public sealed class OpenRankRoomFromLobbyFlow(BaseClient client, string entrySource)
    : FromLobbyFlow(client, "rank_room", client.Modules.Get<IRanksModule>().Load, entrySource);

public sealed class CloseRankRoomFlow(BaseClient client)
    : ToLobbyFlow(client, "rank_room", client.Modules.Get<IRanksModule>().Close);
