using Client.Core;
using Client.Core.Flows;
using Client.Match.Calls;
using Client.Server;

namespace Client.Start;

/// <summary>Takes up a match that was under way when the program ended, or opens the lobby.</summary>
public sealed class LaunchGameStepFlow : SequenceFlow
{
    [Neighbour] private readonly IMatchServerModule _serverModule = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private GetActiveMatchResult _getActiveMatchResult;

    public LaunchGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(GetActiveMatch);
        AddNext(RecoverMatch, "Recover existing match or open the lobby");
    }

    private async Task GetActiveMatch() =>
        _getActiveMatchResult = await _serverModule.GetActiveMatch(_client.Modules.Get<ISessionModule>().GetPlayerID() ?? string.Empty);

    private Task RecoverMatch() => _getActiveMatchResult == GetActiveMatchResult.MatchInProgress
        ? _flows.Create<RecoverMatchFlow>().ExecuteAsync()
        : _flows.Create<OpenLobbyStepFlow>().ExecuteAsync();
}
