using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Match.Timer;
using Client.Ui.Screens;
using Client.Ui.Screens.Loading;

namespace Client.Match.Sequence;

/// <summary>From the pitch to the lobby.</summary>
public abstract class LeaveMatchFlow(BaseClient client) : ScreenFlow(client, "sm_match", "lobby", LoadingScreenType.Lobby)
{
    [Neighbour] protected readonly ILobbyModule _lobby = null!;
    [Neighbour] protected readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly IMatchUIVisibilityController _matchUI = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;

    /// <summary>
    /// The clock stops, or the match could still end on the way out, and what lies over the pitch goes. Nothing in it that fails keeps the
    /// player there.
    /// </summary>
    public override async Task ExecuteAsync()
    {
        await new SequenceFlow(_client).AddNext(_timer.Pause).AddNext(_matchUI.OnHideMatchUI).ExecuteAsync();
        await base.ExecuteAsync();
    }
}
