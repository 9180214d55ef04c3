using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.Missions;

public sealed class OpenMissionsFlow : ScreenFlow
{
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenMissionsFlow(BaseClient client)
        : base(client, "lobby", "drillz")
    {
        AddNeeded(_missions.LoadMissionsScene);
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class OpenQuestsFlow : ScreenFlow
{
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenQuestsFlow(BaseClient client)
        : base(client, "lobby", "quest")
    {
        AddNeeded(_missions.LoadQuestsScene);
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class CloseQuestsToLobbyFlow : ToLobbyFlow
{
    [Neighbour] private readonly IMissionModule _missions = null!;

    public CloseQuestsToLobbyFlow(BaseClient client)
        : base(client, "quest") => AddNext(_missions.HideQuests);
}
