using Client.Core;
using Client.Match.Presentation.Missions;
using Client.Match.Sequence;

namespace Client.Match.Tutorial;

/// <summary>From the pitch of a lesson to the lobby. The server's match stays as it is: the lesson was none of its matches.</summary>
public sealed class TerminateTutorialFlow : LeaveMatchFlow
{
    [Neighbour] private readonly IMatchMissionModule _missions = null!;
    [Neighbour] private readonly ITutorialSequenceModule _lesson = null!;

    public TerminateTutorialFlow(BaseClient client)
        : base(client)
    {
        AddNext(_missions.Destroy);
        AddNext(_lesson.ExitMatch);
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => _settings.SetSettingsButtonVisibility(isVisible: true));
    }
}
