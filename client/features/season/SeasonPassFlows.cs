using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Season;

public sealed class OpenSeasonPassFlow : FromLobbyFlow
{
    public OpenSeasonPassFlow(BaseClient client)
        : base(client, "seasonPass", client.Modules.Get<ISeasonPassModule>().LoadScene) =>
        AddNext(client.Modules.Get<ISeasonPassModule>().ShowScene);
}

public sealed class SeasonPassToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "seasonPass", client.Modules.Get<ISeasonPassModule>().CloseScene);
