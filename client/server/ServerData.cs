using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Server;

/// <summary>Which transport carries the requests.</summary>
public enum CommunicationType
{
    Default = 0,
    EngineWebRequest = 1,
    HttpClientStatic = 2,
    HttpClientInstance = 3,
    Socket = 4,
}

public sealed class ServerData : BaseDataRecord
{
    public const string AuthorizationTokenValuePrefix = "Bearer ";
    public const string JsonContentType = "application/json";

    /// <summary>The header by which the server knows a call that it has heard before, and answers it as it did then.</summary>
    public const string IdempotencyKey = "idempotency-key";

    /// <summary>Whole seconds for each try. Both lists have the same length, which is also the number of tries.</summary>
    [JsonProperty("timeout")]
    public int[] ShortTimeout { get; private set; } = [4, 8, 12];

    [JsonProperty("longTimeout")]
    public int[] LongTimeout { get; private set; } = [10, 20, 30];

    /// <summary>Seconds before a try is repeated that found no connection.</summary>
    [JsonProperty("retry_timeout")]
    public float RetryTimeout { get; private set; } = 0.5f;

    [JsonProperty("rules_environment")]
    public string RulesEnvironment { get; private set; } = string.Empty;

    [JsonProperty("ForceCommunicationType")]
    public CommunicationType CommunicationType { get; private set; }

    public string HostURL { get; set; } = string.Empty;

    public int FailCount { get; set; }

    public int RequestAmounts { get; set; }

    public double RequestFullRoundTripTimeTotal { get; set; }

    public int FullShortTimeout => ShortTimeout.Sum();

    public int FullLongTimeout => LongTimeout.Sum();

    public int RetryCount => ShortTimeout.Length;

    public double AvarageLatency => RequestAmounts == 0 ? 0d : RequestFullRoundTripTimeTotal / RequestAmounts;

    public override string GetJSONName() => "server";
}
