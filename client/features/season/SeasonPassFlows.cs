using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Season;

public sealed class OpenSeasonPassFlow(BaseClient client)
    : FromLobbyFlow(client, "seasonPass", client.Modules.Get<ISeasonPassModule>().LoadScene);

public sealed class SeasonPassToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "seasonPass", client.Modules.Get<ISeasonPassModule>().CloseScene);
