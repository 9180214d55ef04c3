using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby.Settings;
using Client.Match.Field;
using Client.Platform.Analytics;
using Client.Server;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Locks;

namespace Client.Match.Sequence;

/// <summary>From a match that the server has created to one that is being played.</summary>
public sealed class StartMatchFlow : IntoMatchFlow
{
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IErrorUIModule _errorUI = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public StartMatchFlow(BaseClient client, bool allowTutorial)
        : base(client)
    {
        // A match that cannot be set up is given up. Otherwise the next start would try to go on with it.
        AddFallback(new SequenceFlow(client).AddNext(GiveUp));
        AddNext(_field.Destroy);
        AddNext(() => _inputLock.SetLock(isLocked: false));

        // Not only the lobby leads here.
        AddNext(new CloseAllScreensFlow(client).ExecuteAsync);
        AddFarewell();
        AddNext(_sequence.SetupMatch);
        AddStart(allowTutorial);
        AddNext(() => _analytics.Track(
            new MatchStartAnalyticEvent(EnergyCost: 0, IsRecovery: false, TeamPower: -1, OpponentsTeamPower: -1)));
    }

    private async Task GiveUp()
    {
        // Only now it is known which match it is.
        await _flows.Create<TerminateMatchFlow>().AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true)).ExecuteAsync();
        _errorUI.ShowErrorPopUp(ServerErrors.MatchCannotBegin).Forget();
    }
}
