using System.Globalization;
using Client.Core;

namespace Client.Platform.Analytics;

/// <summary>Where analytics arrive on a desktop: in "analytics.log" in the player's folder. Nothing leaves this computer.</summary>
internal sealed class FirebaseAnalytic(BaseClient client) : IAnalyticTransport
{
    /// <summary>The longest line that the crash reporter takes.</summary>
    private const int MaxStringLength = 65536;

    private readonly IFirebaseService _firebaseService = client.Services.Get<IFirebaseService>();
    private readonly IFirebaseCrashlyticsService _crashReporter = client.Services.Get<IFirebaseCrashlyticsService>();
    private readonly LocalReport _report = new(client.Settings, "analytics.log");
    private readonly Dictionary<string, string> _userProperties = [];

    public void Trigger(
        IAnalyticEvent analyticEvent,
        IEnumerable<IAnalyticParameter> eventParameters,
        IEnumerable<IAnalyticParameter> generalParameters)
    {
        if (!_firebaseService.IsFirebaseInitialised)
        {
            return;
        }

        // It holds until something else is said, so only news are written down.
        foreach (var (property, value) in Texts(generalParameters))
        {
            if (_userProperties.GetValueOrDefault(property) != value)
            {
                _userProperties[property] = value;
                _report.Write($"user {property}: {value}");
            }
        }

        _report.Write($"{analyticEvent.Name} {{{string.Join(", ", Texts(eventParameters).Select(parameter => $"{parameter.Name}: {parameter.Value}"))}}}");
    }

    public void SetUserID(string? userId) => _report.Write($"user {userId}");

    public void Log(string message)
    {
        foreach (var piece in message.Chunk(MaxStringLength))
        {
            _crashReporter.Log(new string(piece));
        }
    }

    private static IEnumerable<(string Name, string Value)> Texts(IEnumerable<IAnalyticParameter> parameters) =>
        from parameter in parameters
        where parameter.Value is not null
        select (parameter.Name, Convert.ToString(parameter.Value, CultureInfo.InvariantCulture));
}
