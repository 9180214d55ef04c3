using Newtonsoft.Json.Linq;

namespace Client.Core.Records;

public static class JsonExtensions
{
    /// <summary>Reads a part of what the server has sent, by the same rules as the record that it came in.</summary>
    public static T? Read<T>(this JToken json) => json.ToObject<T>(NewSoftJsonSerializer.RecordSerializer);
}
