using Newtonsoft.Json;

namespace Engine.Json;

/// <summary>Enumerations travel as their wire strings. Other words are refused: a typing error must not become the first member.</summary>
public sealed class WireEnumConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => (Nullable.GetUnderlyingType(objectType) ?? objectType).IsEnum;

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var enumType = Nullable.GetUnderlyingType(objectType);
        if (reader.TokenType == JsonToken.Null && enumType is not null)
        {
            return null;
        }

        return EnumExtensions.FromMemberValue(enumType ?? objectType, reader.Value as string)
            ?? throw new JsonSerializationException($"Unrecognized enum: {reader.Value} (at {reader.Path})");
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        writer.WriteValue((value as Enum)?.GetMemberValue());
}
