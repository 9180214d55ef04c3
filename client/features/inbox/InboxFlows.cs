using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Inbox;

public sealed class OpenInboxFlow(BaseClient client)
    : FromLobbyFlow(client, "inbox", client.Modules.Get<IInboxModule>().OpenInbox);

public sealed class CloseInboxFlow(BaseClient client)
    : ToLobbyFlow(client, "inbox", client.Modules.Get<IInboxModule>().CloseScene);
