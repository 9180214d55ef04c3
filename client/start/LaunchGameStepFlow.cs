using Client.Core;
using Client.Core.Flows;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Tutorial;
using Client.Server;

namespace Client.Start;

/// <summary>Begins the first lesson, takes up a match that was under way when the program ended, or opens the lobby.</summary>
public sealed class LaunchGameStepFlow : SequenceFlow
{
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IMatchServerModule _serverModule = null!;
    [Neighbour] private readonly ITutorialIdModule _tutorialIdModule = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private GetActiveMatchResult _getActiveMatchResult;

    public LaunchGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(GetActiveMatch);
        AddNext(HandleCancelledTags);
        AddNext(RecoverMatch, "Recover existing match or open the lobby");
    }

    private async Task GetActiveMatch() =>
        _getActiveMatchResult = await _serverModule.GetActiveMatch(_session.GetPlayerID() ?? string.Empty);

    private async Task HandleCancelledTags()
    {
        if (await _tutorialIdModule.ProcessCanceledTags())
        {
            await GetActiveMatch();
        }
    }

    private Task RecoverMatch() =>
        _getActiveMatchResult != GetActiveMatchResult.MatchInProgress ? _flows.Create<OpenLobbyStepFlow>().ExecuteAsync()
        : _tutorialIdModule.HasTutorialToPlay(TagType.Match) && _match.MatchesPlayedIncludingActive == 1
            ? _flows.Create<FirstLessonFlow>().ExecuteAsync()
            : _flows.Create<RecoverMatchFlow>().ExecuteAsync();
}
