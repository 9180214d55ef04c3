using Newtonsoft.Json;

namespace Client.Server;

/// <summary>One call: a class for each method of the server, whose constructor fills the named parameters.</summary>
public abstract class PayloadData : WebData
{
    [JsonProperty("method")]
    public abstract string MethodName { get; }

    [JsonProperty("params")]
    public Dictionary<string, object?> Parameters { get; } = [];
}
