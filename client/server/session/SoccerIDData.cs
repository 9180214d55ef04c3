using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Server.Session;

/// <summary>The token by which the server knows this installation.</summary>
public sealed class SoccerIDData : BaseDataRecord
{
    [JsonProperty("token")]
    public string? Id { get; private set; }

    public override string GetJSONName() => "device";

    public void SetToken(string token) => Id = token;

    public void Clear() => Id = null;
}
