/*
 * Queues, in its constructor, the login, a wait for the connection, and then the calls that hand
 * the player's id to crash reporting, attribution and analytics. The session start event is queued
 * last, after analytics has been given the id.
 */
using Client.Core;
using Client.Core.Flows;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server;

namespace Client.Start;

/// <summary>Waits until the player has a session, however long that takes, and tells the services that report who plays.</summary>
public sealed class CreateUserSessionStepFlow : SequenceFlow
{
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IFirebaseCrashlyticsService _crashReporter = null!;
    [Neighbour] private readonly ISingularService _attribution = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;

    public CreateUserSessionStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(_session.CreateSession, "LoginSession");
        AddNext(_session.IsLoggedInAndConnected, "Wait Until Connected");
        // The lambda puts off GetPlayerID until the step runs; read in the constructor, the id
        // would be taken before the login step had its turn.
        AddNext(() => _crashReporter.SetUserId(_session.GetPlayerID()), "firebaseCrashlyticsService.SetUserId");
        AddNext(() => _attribution.SetUserID(_session.GetPlayerID()), "singular.SetUserID");
        AddNext(() => _analytics.SetUserID(_session.GetPlayerID()), "analytics.SetUserID");
        AddNext(() => _analytics.Track(new GameSessionStartAnalyticEvent()), "game session start analytic");
    }
}
