using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Core.Records;

public static class JsonExtensions
{
    /// <summary>Texts stay as they are, also those that look like a date.</summary>
    public static JObject ParseObject(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }

    /// <summary>Reads a part of what the server has sent, by the same rules as the record that it came in.</summary>
    public static T? Read<T>(this JToken json) => json.ToObject<T>(NewSoftJsonSerializer.RecordSerializer);
}
