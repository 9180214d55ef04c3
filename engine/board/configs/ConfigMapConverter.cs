using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

/// <summary>Reads a table of the configuration as a member of whatever it came in.</summary>
public sealed class ConfigMapConverter<TKey, TValue> : JsonConverter<Dictionary<TKey, TValue>>
    where TKey : notnull
{
    public override bool CanWrite => false;

    public override Dictionary<TKey, TValue>? ReadJson(
        JsonReader reader,
        Type objectType,
        Dictionary<TKey, TValue>? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer) =>
        reader.TokenType == JsonToken.Null ? null : ConfigReader.ReadMap<TKey, TValue>(reader.Path, JObject.Load(reader));

    public override void WriteJson(JsonWriter writer, Dictionary<TKey, TValue>? value, JsonSerializer serializer) =>
        throw new NotSupportedException();
}
