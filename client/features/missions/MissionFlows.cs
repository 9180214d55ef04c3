using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Missions;

public sealed class OpenMissionsFlow(BaseClient client)
    : FromLobbyFlow(client, "drillz", client.Modules.Get<IMissionModule>().LoadMissionsScene);

public sealed class OpenQuestsFlow(BaseClient client)
    : FromLobbyFlow(client, "quest", client.Modules.Get<IMissionModule>().LoadQuestsScene);

public sealed class CloseQuestsToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "quest", client.Modules.Get<IMissionModule>().HideQuests);
