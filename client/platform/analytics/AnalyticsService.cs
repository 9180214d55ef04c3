using System.Globalization;
using Client.Core;
using Client.Core.Records;

namespace Client.Platform.Analytics;

/// <summary>Lets the server switch analytics off.</summary>
public sealed class AnalyticsDataRecord : BaseDataRecord
{
    public override string GetJSONName() => "analytics";
}

/// <summary>Analytics of this computer: "analytics.log" in the player's folder. Nothing leaves it.</summary>
[RegisteredAs<IAnalyticsService>]
public sealed class AnalyticsService(BaseClient client) : BaseService(client.Services), IAnalyticsService
{
    private readonly AnalyticsDataRecord _moduleDataRecord = client.GetRecord<AnalyticsDataRecord>();
    private readonly AnalyticsParameters _analyticsParameters = new(client);
    private readonly IFirebaseService _firebaseService = client.Services.Get<IFirebaseService>();
    private readonly LocalReport _report = new(client.Settings, "analytics.log");

    public void Track(IAnalyticEvent analyticEvent)
    {
        if (!_moduleDataRecord.IsEnabled || !_firebaseService.IsFirebaseInitialised)
        {
            return;
        }

        try
        {
            var parameters = analyticEvent.Process(_analyticsParameters).Where(parameter => parameter.Value != null);
            _report.Write($"{analyticEvent.Name} {{{Describe(parameters)}}} {Describe(_analyticsParameters.General)}");
        }
        catch (Exception failure)
        {
            // Nobody's game ends because something could not be counted.
            client.Failures.Report($"analytics event {analyticEvent.Name}", failure);
        }
    }

    public void Log(string message) => FirebaseCrashlyticsService.LogLine(message);

    public void SetUserID(string? userId)
    {
        if (_moduleDataRecord.IsEnabled)
        {
            _report.Write($"user {userId}");
        }
    }

    private static string Describe(IEnumerable<AnalyticParameter> parameters) =>
        string.Join(
            ", ",
            parameters.Select(parameter => string.Create(CultureInfo.InvariantCulture, $"{parameter.Name}: {parameter.Value}")));
}
