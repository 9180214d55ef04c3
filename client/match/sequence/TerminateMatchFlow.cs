using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Features.Lobby.TeamVsTeam;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Ui.Screens;
using Client.Ui.Screens.Loading;

namespace Client.Match.Sequence;

/// <summary>The player leaves a running match.</summary>
public sealed class TerminateMatchFlow : ScreenFlow
{
    // A match that no server knows of.
    private const string MockId = "mock";

    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchSequenceModule _sequence = null!;
    [Neighbour] private readonly IMatchServerModule _server = null!;
    [Neighbour] private readonly IMatchUIVisibilityController _matchUI = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;

    public TerminateMatchFlow(BaseClient client)
        : base(client, "sm_match", "lobby", LoadingScreenType.Lobby)
    {
        AddNext(_matchUI.OnHideMatchUI);

        // The server hears of it before it is asked for the next screen.
        AddNext(() => _match.MatchId == MockId ? Task.CompletedTask : _server.TerminateMatch(_match.MatchId));
        AddParallel(_sequence.TerminateMatch);
        AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true));
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => _settings.AllowButtonToShow(canShow: true));
    }
}
