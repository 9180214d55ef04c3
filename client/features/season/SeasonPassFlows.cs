using Client.Core;
using Client.Features.Kickabout;
using Client.Ui.Screens;

namespace Client.Features.Season;

public sealed class OpenSeasonPassFlow : ScreenFlow
{
    [Neighbour] private readonly ISeasonPassModule _seasonPass = null!;
    [Neighbour] private readonly IKickaboutModule _kickabout = null!;

    public OpenSeasonPassFlow(BaseClient client)
        : base(client, "lobby", "seasonPass")
    {
        AddNeeded(_seasonPass.LoadScene);
        AddNext(_kickabout.Close);
    }
}

public sealed class SeasonPassToLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly ISeasonPassModule _seasonPass = null!;
    [Neighbour] private readonly IKickaboutModule _kickabout = null!;

    public SeasonPassToLobbyFlow(BaseClient client)
        : base(client, "seasonPass", "lobby")
    {
        AddNext(_kickabout.Open);
        AddNext(_seasonPass.CloseScene);
    }
}
