using Client.Core;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.Season;

public sealed class OpenSeasonPassFlow : ScreenFlow
{
    [Neighbour] private readonly ISeasonPassModule _seasonPass = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenSeasonPassFlow(BaseClient client)
        : base(client, "lobby", "seasonPass")
    {
        AddNeeded(_seasonPass.LoadScene);
        AddNext(_seasonPass.ShowScene);
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class SeasonPassToLobbyFlow(BaseClient client)
    : ToLobbyFlow<ISeasonPassModule>(client, "seasonPass", seasonPass => seasonPass.CloseScene());
