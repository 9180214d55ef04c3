using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Features.Versus;
using Client.Match.Field;
using Client.Match.Input;
using Client.Platform.Analytics;
using Client.Server;
using Client.Ui.Errors;
using Client.Ui.Locks;

namespace Client.Match.Sequence;

/// <summary>From a match that the server has created to one that is being played.</summary>
public sealed class StartMatchFlow : SequenceFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IMatchSequenceModule _match = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IPlayerActionModule _player = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly IErrorUIModule _errorUI = null!;

    public StartMatchFlow(BaseClient client, bool allowTutorial)
        : base(client)
    {
        // A match that cannot be set up is given up: nobody waits before an empty pitch, today or at the next start.
        AddFallback(new TerminateMatchFlow(client).AddNext(
            () => _errorUI.ShowErrorPopUp(ServerErrors.MatchCannotBegin, onClick: null, timeout: 0f, buttonActive: true).Forget()));
        AddNext(_field.Destroy);
        AddNext(() => _inputLock.SetLock(isLocked: false));
        AddNext(_lobby.CloseLobby);
        AddNext(_summary.CloseMatchSummary);
        AddNext(_lobby.EndMusic);
        AddNext(_match.SetupMatch);
        AddNext(() => _versus.ShowOpponentFoundAnimation(withSounds: true));
        AddNext(() => _versus.ShowTeamVsTeamScreen(actionAtTransition: null, string.Empty, string.Empty));
        AddNext(_versus.AllowHide);
        AddNext(_versus.WaitForTransitionHidden);
        AddNext(() => _match.StartMatch(allowTutorial));
        AddNext(() => _player.SetInputAllowed(true));
        AddNext(() => _player.SetMoveAllowed(true));
        AddNext(() => _analytics.Track(
            new MatchStartAnalyticEvent(EnergyCost: 0, IsRecovery: false, TeamPower: -1, OpponentsTeamPower: -1)));
    }
}
