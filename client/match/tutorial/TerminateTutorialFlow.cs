using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Match.Presentation.Missions;
using Client.Ui.Screens;
using Client.Ui.Screens.Loading;

namespace Client.Match.Tutorial;

/// <summary>From the pitch of a lesson to the lobby. The server's match stays as it is: the lesson was none of its matches.</summary>
public sealed class TerminateTutorialFlow : ScreenFlow
{
    [Neighbour] private readonly IMatchUIVisibilityController _matchUI = null!;
    [Neighbour] private readonly IMatchMissionModule _missions = null!;
    [Neighbour] private readonly ITutorialSequenceModule _lesson = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;

    public TerminateTutorialFlow(BaseClient client)
        : base(client, "sm_match", "lobby", LoadingScreenType.Lobby)
    {
        AddNext(_missions.Destroy);
        AddNext(_lesson.ExitMatch);
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => _settings.SetSettingsButtonVisibility(isVisible: true));
    }

    public override Task ExecuteAsync()
    {
        _matchUI.OnHideMatchUI();
        return base.ExecuteAsync();
    }
}
