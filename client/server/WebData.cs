using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Server;

/// <summary>The envelope of everything that travels between client and game server.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class WebData
{
    [JsonProperty("id")]
    public string Id { get; private set; } = "1";

    [JsonProperty("jsonrpc")]
    public string JsonRPC { get; private set; } = "2.0";
}

/// <summary>What the server answers.</summary>
public sealed class ResponseWebData : WebData
{
    [JsonConstructor]
    public ResponseWebData()
    {
    }

    public ResponseWebData(Dictionary<string, JObject?>? records, ErrorData? error)
    {
        Records = records;
        Error = error;
    }

    /// <summary>Data by the name of its record, null where there is none. The caller hands it to the record store.</summary>
    [JsonProperty("result")]
    public Dictionary<string, JObject?>? Records { get; private set; }

    /// <summary>There only when the call failed.</summary>
    [JsonProperty("error")]
    public ErrorData? Error { get; private set; }
}

/// <summary>An error of a call. Errors with the same code are equal, also with different messages.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed record ErrorData
{
    /// <summary>Read from an answer.</summary>
    [JsonConstructor]
    public ErrorData() => IsFromServer = true;

    public ErrorData(long code, string? message)
    {
        Code = code;
        Message = message;
    }

    /// <summary>Whether the game server has said this. If not, nobody knows what has become of the call.</summary>
    public bool IsFromServer { get; }

    [JsonProperty("code")]
    public long Code { get; private set; }

    [JsonProperty("message")]
    public string? Message { get; private set; }

    [JsonProperty("data")]
    public JObject? Data { get; private set; }

    public bool Equals(ErrorData? other) => other?.Code == Code;

    public override int GetHashCode() => Code.GetHashCode();

    public override string ToString() => $"[{Code}] {Message}";
}
