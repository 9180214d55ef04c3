using Client.Core;
using Client.Features.Missions;
using Client.Features.Summary;
using Client.Match.Field;
using Client.Platform.Analytics;
using Client.Server;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Locks;

namespace Client.Match.Sequence;

/// <summary>From a match that the server has created to one that is being played.</summary>
public sealed class StartMatchFlow : IntoMatchFlow
{
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IErrorUIModule _errorUI = null!;

    public StartMatchFlow(BaseClient client, bool allowTutorial)
        : base(client)
    {
        // A match that cannot be set up is given up: nobody waits before an empty pitch, today or at the next start.
        AddFallback(new TerminateMatchFlow(client).AddNext(
            () => _errorUI.ShowErrorPopUp(ServerErrors.MatchCannotBegin).Forget()));
        AddNext(_field.Destroy);
        AddNext(_missions.HideQuests);
        AddNext(_summary.CloseMatchSummary);
        AddFarewell();

        // Nobody can go anywhere else any more.
        AddNext(() => _inputLock.SetLock(isLocked: false));
        AddNext(_match.SetupMatch);
        AddStart(allowTutorial);
        AddNext(() => _analytics.Track(
            new MatchStartAnalyticEvent(EnergyCost: 0, IsRecovery: false, TeamPower: -1, OpponentsTeamPower: -1)));
    }
}
