using System.Globalization;
using Client.Core;

namespace Client.Platform.Analytics;

/// <summary>Where analytics arrive on a desktop: in "analytics.log" in the player's folder. Nothing leaves this computer.</summary>
internal sealed class FirebaseAnalytic(BaseClient client)
{
    /// <summary>The longest line that the crash reporter takes.</summary>
    private const int MaxStringLength = 65536;

    private readonly IFirebaseService _firebaseService = client.Services.Get<IFirebaseService>();
    private readonly IFirebaseCrashlyticsService _crashReporter = client.Services.Get<IFirebaseCrashlyticsService>();
    private readonly LocalReport _report = new(client.Settings, "analytics.log");
    private readonly Dictionary<string, string> _userProperties = [];

    /// <param name="name">The event's name.</param>
    /// <param name="parameters">What it says.</param>
    /// <param name="general">What is known of the player. It holds until something else is said, so only news are written down.</param>
    public void Trigger(string name, IEnumerable<AnalyticParameter> parameters, IEnumerable<AnalyticParameter> general)
    {
        if (!_firebaseService.IsFirebaseInitialised)
        {
            return;
        }

        foreach (var (property, value) in Texts(general))
        {
            if (_userProperties.GetValueOrDefault(property) != value)
            {
                _userProperties[property] = value;
                _report.Write($"user {property}: {value}");
            }
        }

        _report.Write($"{name} {{{string.Join(", ", Texts(parameters).Select(parameter => $"{parameter.Name}: {parameter.Value}"))}}}");
    }

    public void SetUserID(string? userId) => _report.Write($"user {userId}");

    public void Log(string message)
    {
        foreach (var piece in message.Chunk(MaxStringLength))
        {
            _crashReporter.Log(new string(piece));
        }
    }

    private static IEnumerable<(string Name, string Value)> Texts(IEnumerable<AnalyticParameter> parameters) =>
        from parameter in parameters
        where parameter.Value != null
        select (parameter.Name, Convert.ToString(parameter.Value, CultureInfo.InvariantCulture));
}
