using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.Inbox;

public sealed class OpenInboxFlow : ScreenFlow
{
    [Neighbour] private readonly IInboxModule _inbox = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenInboxFlow(BaseClient client)
        : base(client, "lobby", "inbox")
    {
        AddNeeded(_inbox.OpenInbox);
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class CloseInboxFlow : ToLobbyFlow
{
    [Neighbour] private readonly IInboxModule _inbox = null!;

    public CloseInboxFlow(BaseClient client)
        : base(client, "inbox") => AddNext(_inbox.CloseScene);
}
