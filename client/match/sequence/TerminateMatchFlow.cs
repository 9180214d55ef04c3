using Client.Core;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Ui.Screens.Locks;

namespace Client.Match.Sequence;

/// <summary>The player leaves a running match.</summary>
public sealed class TerminateMatchFlow : LeaveMatchFlow
{
    // A match that no server knows of.
    private const string MockId = "mock";

    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchSequenceModule _sequence = null!;
    [Neighbour] private readonly IMatchServerModule _server = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;

    public TerminateMatchFlow(BaseClient client)
        : base(client)
    {
        var matchId = _match.MatchId;
        AddNext(_sequence.TerminateMatch);
        if (matchId != MockId)
        {
            AddNext(() => _server.TerminateMatch(matchId));
        }

        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => _settings.AllowButtonToShow(canShow: true));
        AddNext(() => _settings.SetSettingsButtonVisibility(isVisible: true));
        AddNext(() => _inputLock.SetLock(isLocked: false));
    }
}
