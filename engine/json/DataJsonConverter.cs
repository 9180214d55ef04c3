using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Json;

/// <summary>
/// Reads a family of records of which one key decides the class. A key counts as present when it stands in the object, also as null;
/// a missing text, list or record without a default fails, and so does an unknown word. A null is no more than the default, where there
/// is one.
/// </summary>
public abstract class DataJsonConverter<T> : JsonConverter
    where T : class
{
    public override bool CanConvert(Type objectType) => typeof(T).IsAssignableFrom(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        reader.TokenType == JsonToken.Null ? null : Read(JObject.Load(reader), serializer);

    /// <summary>The type first, then every property that has a value.</summary>
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is null)
        {
            writer.WriteNull();
            return;
        }

        var properties = value.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(p => p.CanRead && p.GetIndexParameters().Length == 0 && p.GetCustomAttribute<JsonIgnoreAttribute>() is null)
            .ToList();

        writer.WriteStartObject();
        var type = properties.Find(p => p.Name is "Type" or "type")?.GetValue(value);
        if (type is not null)
        {
            writer.WritePropertyName("type");
            writer.WriteValue(type is Enum member ? member.GetMemberValue() : type.ToString());
        }

        foreach (var property in properties)
        {
            var name = property.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? property.Name;
            if ((property.Name == "Type" && name == "type") || property.GetValue(value) is not { } member)
            {
                continue;
            }

            writer.WritePropertyName(name);
            serializer.Serialize(writer, member);
        }

        writer.WriteEndObject();
    }

    /// <summary>What decides the class: its type, or none for an unknown word.</summary>
    protected static TEnum? GetKind<TEnum>(JObject source, TEnum? defaultValue = null)
        where TEnum : struct, Enum =>
        source.ContainsKey("type") ? (TEnum?)EnumExtensions.FromMemberValue(typeof(TEnum), source.Value<string>("type")) : defaultValue;

    /// <summary>The words of an enumeration.</summary>
    protected static IReadOnlyDictionary<string, TEnum> GetEnumMemberValues<TEnum>()
        where TEnum : struct, Enum => Words<TEnum>.Values;

    protected static TValue GetData<TValue>(JObject source, JsonSerializer serializer, string key) =>
        source.ContainsKey(key) ? Convert<TValue>(source, serializer, key)!
        : default(TValue) is not null ? default!
        : throw Missing(key);

    protected static TValue GetData<TValue>(JObject source, JsonSerializer serializer, string key, TValue defaultValue) =>
        source[key] is { Type: not JTokenType.Null } value ? value.ToObject<TValue>(serializer) ?? defaultValue : defaultValue;

    /// <summary>What must be there and not be null: later on, an error could no longer name the key that is wrong.</summary>
    protected static TValue GetRequired<TValue>(JObject source, JsonSerializer serializer, string key)
        where TValue : class =>
        GetData<TValue?>(source, serializer, key) ?? throw new JsonSerializationException($"{key} must not be null.");

    /// <summary>A list of which a match needs at least one entry.</summary>
    protected static List<TValue> GetFilled<TValue>(JObject source, JsonSerializer serializer, string key) =>
        GetRequired<List<TValue>>(source, serializer, key) is { Count: > 0 } values
            ? values
            : throw new JsonSerializationException($"{key} must not be empty.");

    protected static TValue? GetNullableData<TValue>(JObject source, JsonSerializer serializer, string key) =>
        source.ContainsKey(key) ? Convert<TValue>(source, serializer, key) : default;

    protected static TEnum GetEnum<TEnum>(JObject source, string key, TEnum defaultValue)
        where TEnum : struct, Enum
    {
        if (!source.TryGetValue(key, out var token))
        {
            return defaultValue;
        }

        var text = token.Type == JTokenType.Null ? string.Empty : token.ToString();
        return GetEnumMemberValues<TEnum>().TryGetValue(text, out var value)
            ? value
            : throw new JsonSerializationException($"Unrecognized enum: {text}");
    }

    protected static List<TEnum> GetEnumList<TEnum>(
        JObject source, JsonSerializer serializer, string key, List<TEnum>? defaultValue = null)
        where TEnum : struct, Enum
    {
        if (!source.ContainsKey(key))
        {
            return defaultValue ?? throw Missing(key);
        }

        var values = GetEnumMemberValues<TEnum>();
        return GetRequired<List<string>>(source, serializer, key).ConvertAll(text =>
            values.TryGetValue(text ?? string.Empty, out var value)
                ? value
                : throw new JsonSerializationException($"Unrecognized enum value: {text}"));
    }

    protected abstract T Read(JObject source, JsonSerializer serializer);

    private static InvalidOperationException Missing(string key) => new($"{key} is required but missing.");

    private static TValue? Convert<TValue>(JObject source, JsonSerializer serializer, string key) =>
        source[key]!.ToObject<TValue>(serializer);

    private static class Words<TEnum>
        where TEnum : struct, Enum
    {
        public static readonly Dictionary<string, TEnum> Values =
            EnumExtensions.GetEnumMemberValues(typeof(TEnum)).ToDictionary(word => word.Key, word => (TEnum)word.Value);
    }
}
