using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Versus;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Ui.Screens;

namespace Client.Match.Sequence;

/// <summary>The player leaves a running match.</summary>
public sealed class TerminateMatchFlow : ScreenFlow
{
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchSequenceModule _sequence = null!;
    [Neighbour] private readonly IMatchServerModule _server = null!;
    [Neighbour] private readonly IMatchUIVisibilityController _matchUI = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;

    public TerminateMatchFlow(BaseClient client)
        : base(client, "sm_match", "lobby")
    {
        AddNext(_matchUI.OnHideMatchUI);

        // The server hears of it before it is asked for the next screen.
        AddNext(() => _server.TerminateMatch(_match.MatchId));
        AddParallel(_sequence.TerminateMatch);
        AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true));
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
    }
}
