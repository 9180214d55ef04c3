using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Match.Bridge;
using Client.Match.Calls;

namespace Client.Match.Sequence;

/// <summary>The player leaves a running match.</summary>
public sealed class TerminateMatchFlow : SequenceFlow
{
    public TerminateMatchFlow(BaseClient client)
        : base(client)
    {
        var matchId = client.Modules.Get<IMatchModule>().MatchId;
        var server = client.Modules.Get<IMatchServerModule>();
        AddNext(client.Controllers.Get<IMatchUIVisibilityController>().OnHideMatchUI);

        // The server hears of it before it is asked for the next screen.
        AddNext(() => server.TerminateMatch(matchId));
        AddParallel(client.Modules.Get<IMatchSequenceModule>().TerminateMatch);
    }
}
