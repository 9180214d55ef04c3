using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Features.Lobby.TeamVsTeam;
using Client.Match.Input;

namespace Client.Match.Sequence;

/// <summary>To a match that is being played. Derived flows say how it is set up.</summary>
public abstract class IntoMatchFlow(BaseClient client) : SequenceFlow(client)
{
    [Neighbour] protected readonly IMatchSequenceModule _sequence = null!;
    [Neighbour] protected readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IPlayerActionModule _player = null!;

    /// <summary>Out of the lobby. Who plays changes no settings but those of the match.</summary>
    protected void AddFarewell()
    {
        AddNext(() => _settings.SetSettingsButtonVisibility(isVisible: false));
        AddNext(_lobby.CloseLobby);
        AddNext(_lobby.EndMusic);
    }

    /// <summary>The teams are presented, and then the player may move.</summary>
    protected void AddStart(bool allowTutorial)
    {
        AddNext(() => _versus.ShowOpponentFoundAnimation(withSounds: true));
        AddNext(() => _versus.ShowTeamVsTeamScreen(actionAtTransition: null, string.Empty, string.Empty));
        AddNext(_versus.AllowHide);
        AddNext(_versus.WaitForTransitionHidden);
        AddNext(() => _sequence.StartMatch(allowTutorial));
        AddNext(() => _player.SetInputAllowed(true));
        AddNext(() => _player.SetMoveAllowed(true));
    }
}
