using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Ui.Widgets;

/// <summary>What a widget shows: values by name, for a view that knows what to do with them.</summary>
public class WidgetData
{
    public string Type { get; set; } = string.Empty;

    /// <summary>The view's name.</summary>
    public string Asset { get; set; } = string.Empty;

    public string Id { get; set; } = string.Empty;

    public List<FieldData> Fields { get; init; } = [];

    /// <summary>Who looks a name up finds the first value that was added under it.</summary>
    public void AddField(string id, object? token) => Fields.Add(new FieldData(id, token));

    /// <summary>The value, if it is there and of exactly this type, which no value of an interface is.</summary>
    public T? GetFieldData<T>(string id) =>
        Fields.Find(field => field.Id == id)?.Token is { } token && token.GetType() == typeof(T) ? (T)token : default;
}

/// <summary>A widget's values together with what they were made from.</summary>
public class TypedWidgetData<T> : WidgetData
{
    public T? MappedPayload { get; set; }
}

public sealed record FieldData(
    [property: JsonProperty("id")] string Id,
    [property: JsonProperty("token"), JsonConverter(typeof(FieldTokenConverter))] object? Token)
{
    /// <summary>The value as the field needs it. One of another type is a mistake in the mapper that has made the widget.</summary>
    public T As<T>() => Token is T value
        ? value
        : throw new InvalidDataException($"'{Id}' is {Token?.GetType().Name ?? "nothing"}, where {typeof(T).Name} is needed.");
}

/// <summary>Reads a text that looks like a moment as one. Records have typed properties for that; the token of a field has none.</summary>
internal sealed class FieldTokenConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(object);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        JToken.ReadFrom(reader) switch
        {
            { Type: JTokenType.String } text => JsonConvert.DeserializeObject(text.ToString(Formatting.None)),
            JValue value => value.Value,
            var tree => tree,
        };

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
