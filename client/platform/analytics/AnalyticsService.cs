using Client.Core;
using Client.Core.Records;

namespace Client.Platform.Analytics;

/// <summary>Lets the server switch analytics off.</summary>
public sealed class AnalyticsDataRecord : BaseDataRecord
{
    public override string GetJSONName() => "analytics";
}

[RegisteredAs<IAnalyticsService>]
public sealed class AnalyticsService(BaseClient client) : BaseService(client.Services), IAnalyticsService
{
    private readonly AnalyticsDataRecord _moduleDataRecord = client.GetRecord<AnalyticsDataRecord>();
    private readonly AnalyticsParameters _analyticsParameters = new(client);
    private readonly GeneralParametersCollection _generalParametersCollection = new();
    private readonly List<IAnalyticTransport> _analytics = [new FirebaseAnalytic(client)];

    public void Track(IAnalyticEvent analyticEvent)
    {
        if (!_moduleDataRecord.IsEnabled)
        {
            return;
        }

        foreach (var transport in _analytics)
        {
            try
            {
                transport.Trigger(
                    analyticEvent,
                    analyticEvent.Process(_analyticsParameters),
                    _generalParametersCollection.Process(_analyticsParameters));
            }
            catch (Exception failure)
            {
                // An event that cannot be written must not stop the feature that has sent it.
                client.Failures.Report($"analytics event {analyticEvent.Name}", failure);
            }
        }
    }

    public void Log(string message) => _analytics.ForEach(transport => transport.Log(message));

    public void SetUserID(string? userId)
    {
        if (_moduleDataRecord.IsEnabled)
        {
            _analytics.ForEach(transport => transport.SetUserID(userId));
        }
    }
}
