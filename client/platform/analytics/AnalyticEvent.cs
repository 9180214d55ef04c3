using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Client.Platform.Analytics;

/// <summary>
/// An event that is nothing but its values. It is sent under the names of its record in small letters:
/// "AthleteStartedUnlockingAnalyticEvent" with its "BallerName" arrives as "athlete_started_unlocking" with "baller_name".
/// </summary>
public abstract record AnalyticEvent : IAnalyticEvent
{
    private static readonly SnakeCaseNamingStrategy Names = new();
    private static readonly JsonSerializer Values = new() { ContractResolver = new DefaultContractResolver { NamingStrategy = Names } };

    private readonly Func<AnalyticsParameters, GenericAnalyticParameter[]>? _moment;
    private readonly string _name;

    /// <param name="moment">What the event says about its moment, in front of its own values.</param>
    /// <param name="name">The name to be sent in place of the record's.</param>
    protected AnalyticEvent(Func<AnalyticsParameters, GenericAnalyticParameter[]>? moment = null, string? name = null)
    {
        _moment = moment;
        _name = name ?? Names.GetPropertyName(GetType().Name.Replace(nameof(AnalyticEvent), null), hasSpecifiedName: false);
    }

    string IAnalyticEvent.Name => _name;

    IEnumerable<IAnalyticParameter> IAnalyticEvent.Process(AnalyticsParameters parameters) =>
    [
        .. _moment?.Invoke(parameters) ?? [],
        .. JObject.FromObject(this, Values).Properties().Select(value => new GenericAnalyticParameter(value.Name, ((JValue)value.Value).Value)),
    ];
}
