using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.LineUp;

public sealed class OpenLineUpFlow : ScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenLineUpFlow(BaseClient client)
        : base(client, "lobby", "lineup")
    {
        AddNeeded(_lineUp.LoadScene);
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class CloseLineUpFlow : ToLobbyFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;

    public CloseLineUpFlow(BaseClient client)
        : base(client, "lineup") => AddNext(_lineUp.CloseScene);
}
