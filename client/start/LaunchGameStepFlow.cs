using Client.Core;
using Client.Core.Flows;
using Client.Features.Kickabout;
using Client.Match.Calls;
using Client.Server;

namespace Client.Start;

/// <summary>Takes up a match that was under way when the program ended, or offers a new one.</summary>
public sealed class LaunchGameStepFlow : SequenceFlow
{
    [Neighbour] private readonly IMatchServerModule _serverModule = null!;
    private GetActiveMatchResult _getActiveMatchResult;

    public LaunchGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(GetActiveMatch);
        AddNext(RecoverMatch, "Recover existing match or offer a new one");
    }

    private async Task GetActiveMatch() =>
        _getActiveMatchResult = await _serverModule.GetActiveMatch(_client.Modules.Get<ISessionModule>().GetPlayerID() ?? string.Empty);

    private Task RecoverMatch() => _getActiveMatchResult == GetActiveMatchResult.MatchInProgress
        ? _client.Factories.Get<IFlowFactory>().Create<RecoverMatchFlow>().ExecuteAsync()
        : _client.Modules.Get<IKickaboutModule>().Open();
}
