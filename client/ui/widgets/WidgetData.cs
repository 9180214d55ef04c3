using Newtonsoft.Json;

namespace Client.Ui.Widgets;

/// <summary>What a widget shows: values by name, for a view that knows what to do with them.</summary>
public class WidgetData
{
    [JsonProperty("type")]
    public string Type { get; set; } = string.Empty;

    /// <summary>The view's name.</summary>
    [JsonProperty("asset")]
    public string Asset { get; set; } = string.Empty;

    [JsonProperty("id")]
    public string Id { get; set; } = string.Empty;

    [JsonProperty("fields")]
    public List<FieldData> Fields { get; private set; } = [];

    /// <summary>Who looks a name up finds the first value that was added under it.</summary>
    public void AddField(string id, object? token) => Fields.Add(new FieldData(id, token));
}

public sealed record FieldData([property: JsonProperty("id")] string Id, [property: JsonProperty("token")] object? Token);
