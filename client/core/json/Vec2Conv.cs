using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Core.Json;

/// <summary>A vector as an object with x and y.</summary>
public sealed class Vec2Conv : JsonConverter<Vector2>
{
    public override void WriteJson(JsonWriter writer, Vector2 value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        writer.WritePropertyName("x");
        writer.WriteValue(value.X);
        writer.WritePropertyName("y");
        writer.WriteValue(value.Y);
        writer.WriteEndObject();
    }

    public override Vector2 ReadJson(
        JsonReader reader, Type objectType, Vector2 existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.ReadFrom(reader) is JObject json ? new Vector2(json.Value<float>("x"), json.Value<float>("y")) : default;
}
