using Client.Core;
using Client.Core.Flows;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server;

namespace Client.Start;

/// <summary>Waits until the player has a session, however long that takes, and tells everybody who it is.</summary>
public sealed class CreateUserSessionStepFlow : SequenceFlow
{
    public CreateUserSessionStepFlow(BaseClient client)
        : base(client)
    {
        var session = client.Modules.Get<ISessionModule>();
        var crashReporter = client.Services.Get<IFirebaseCrashlyticsService>();
        var attribution = client.Services.Get<ISingularService>();
        var analytics = client.Services.Get<IAnalyticsService>();
        AddNext(session.CreateSession, "LoginSession");
        AddNext(session.IsLoggedInAndConnected, "Wait Until Connected");
        AddNext(() => crashReporter.SetUserId(session.GetPlayerID()), "firebaseCrashlyticsService.SetUserId");
        AddNext(() => attribution.SetUserID(session.GetPlayerID()), "singular.SetUserID");
        AddNext(() => analytics.SetUserID(session.GetPlayerID()), "analytics.SetUserID");
        AddNext(() => analytics.Track(new GameSessionStartAnalyticEvent()), "game session start analytic");
    }
}
