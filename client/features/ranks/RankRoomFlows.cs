using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.Ranks;

public sealed class OpenRankRoomFromLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly IRanksModule _ranks = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenRankRoomFromLobbyFlow(BaseClient client, string entrySource)
        : base(client, entrySource, "rank_room")
    {
        AddNeeded(_ranks.Load);
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class CloseRankRoomFlow : ToLobbyFlow
{
    [Neighbour] private readonly IRanksModule _ranks = null!;

    public CloseRankRoomFlow(BaseClient client)
        : base(client, "rank_room") => AddNext(_ranks.Close);
}
