using Client.Core;
using Client.Core.Flows;
using Client.Match.Field;
using Client.Match.Input;
using Client.Platform.Analytics;

namespace Client.Match.Sequence;

/// <summary>From a match that the server has created to one that is being played.</summary>
public sealed class StartMatchFlow : SequenceFlow
{
    public StartMatchFlow(BaseClient client, bool allowTutorial)
        : base(client)
    {
        var field = client.Modules.Get<IFieldModule>();
        var match = client.Modules.Get<IMatchSequenceModule>();
        var player = client.Modules.Get<IPlayerActionModule>();

        // A match that cannot be set up is given up: nobody waits before an empty pitch, today or at the next start.
        AddFallback(new TerminateMatchFlow(client));
        AddNext(field.Destroy);
        AddNext(match.SetupMatch);
        AddNext(() => match.StartMatch(allowTutorial));
        AddNext(() => player.SetInputAllowed(true));
        AddNext(() => player.SetMoveAllowed(true));
        AddNext(() => client.Services.Get<IAnalyticsService>().Track(
            new MatchStartAnalyticEvent(EnergyCost: 0, IsRecovery: false, TeamPower: -1, OpponentsTeamPower: -1)));
    }
}
