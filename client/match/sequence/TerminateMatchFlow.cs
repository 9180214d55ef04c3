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
        AddNext(client.Controllers.Get<IMatchUIVisibilityController>().OnHideMatchUI);
        AddNext(client.Modules.Get<IMatchSequenceModule>().TerminateMatch);
        AddNext(() => client.Modules.Get<IMatchServerModule>().TerminateMatch(matchId));
    }
}
