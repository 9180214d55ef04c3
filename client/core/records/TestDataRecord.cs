using Newtonsoft.Json;

namespace Client.Core.Records;

/// <summary>A sample of a record. No feature reads it.</summary>
public sealed class TestDataRecord : BaseDataRecord
{
    public override IReadOnlyList<string> JsonAliases => ["copyRecord"];

    [JsonProperty("bar")]
    public int Bar { get; private set; }

    public override string GetJSONName() => "origin";
}
