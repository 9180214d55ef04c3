using Client.Core.Records;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Match.Calls;

/// <summary>
/// What the server may not have heard of a match, in the order in which it happened. The end of the program loses none of it: the next
/// start tells it.
/// </summary>
public sealed class UnheardReportsData : BaseDataRecord
{
    [JsonProperty("reports", ItemConverterType = typeof(ReportReader), ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<PayloadData> Reports { get; private set; } = [];

    public override string GetJSONName() => "unheardReports";

    private sealed class ReportReader : JsonConverter<PayloadData>
    {
        public override bool CanWrite => false;

        public override PayloadData? ReadJson(
            JsonReader reader, Type objectType, PayloadData? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
            serializer.Deserialize<KeptReport>(reader);

        public override void WriteJson(JsonWriter writer, PayloadData? value, JsonSerializer serializer) =>
            throw new NotSupportedException("A report is written as it is sent.");
    }

    private sealed class KeptReport(string method) : PayloadData
    {
        public override string MethodName => method;
    }
}
