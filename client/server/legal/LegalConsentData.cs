using Newtonsoft.Json;

namespace Client.Server.Legal;

/// <summary>What the player has yet to accept. It goes back to the server as it came.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class LegalConsentData
{
    [JsonProperty("pid")]
    public string? Pid { get; private set; }

    [JsonProperty("missing", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<LegalDocumentsData> DocumentsList { get; private set; } = [];
}

public sealed record LegalDocumentsData(
    [property: JsonProperty("document")] string Document,
    [property: JsonProperty("version")] string Version);
