using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Loading;

namespace Client.Features.Missions;

/// <summary>Into one of the rooms, from the lobby or from the other one: so analytics is told of no way.</summary>
public abstract class OpenRoomFlow(BaseClient client, Func<Task<bool>> open)
    : FromLobbyFlow(client, ShowLoadingScreenEvent.Unknown, open, ShowLoadingScreenEvent.Unknown);

public sealed class OpenMissionsFlow(BaseClient client)
    : OpenRoomFlow(client, client.Modules.Get<IMissionModule>().LoadMissionsScene);

public sealed class OpenQuestsFlow(BaseClient client)
    : OpenRoomFlow(client, client.Modules.Get<IMissionModule>().LoadQuestsScene);

public sealed class CloseQuestsToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "quest", client.Modules.Get<IMissionModule>().HideQuests);
