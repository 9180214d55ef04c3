/*
 * Reads and writes a Vector2 by way of SerializableFloat2, whose JSON names supply x and y.
 * Reading asks for the nullable form, so a JSON null becomes the zero vector.
 */
using System.Numerics;
using Newtonsoft.Json;

namespace Client.Core.Json;

/// <summary>A vector as an object with x and y.</summary>
public sealed class Vec2Conv : JsonConverter<Vector2>
{
    public override void WriteJson(JsonWriter writer, Vector2 value, JsonSerializer serializer) =>
        serializer.Serialize(writer, (SerializableFloat2)value);

    public override Vector2 ReadJson(
        JsonReader reader, Type objectType, Vector2 existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        serializer.Deserialize<SerializableFloat2?>(reader) ?? default;
}
