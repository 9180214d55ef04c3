using Client.Ui.Widgets;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Server;

/// <summary>A piece of a screen that the server describes. Each feature reads the payload of its own kinds.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class ServerWidgetData
{
    [JsonProperty("id")]
    public string? Id { get; private set; }

    [JsonProperty("action")]
    public string? Action { get; private set; }

    /// <summary>Its view.</summary>
    [JsonProperty("asset")]
    public string? Asset { get; set; }

    [JsonProperty("mode")]
    public string? Mode { get; private set; }

    [JsonProperty("payload", NullValueHandling = NullValueHandling.Ignore)]
    public JObject Payload { get; private set; } = [];

    /// <summary>What it is about: the payload says so itself.</summary>
    public string? Type => (Payload["type"] as JValue)?.Value as string;

    /// <summary>A widget that is ready to be shown as it is.</summary>
    [JsonProperty("flexPayload")]
    public WidgetData? FlexWidget { get; private set; }

    [JsonProperty("roomID")]
    public string RoomID { get; private set; } = string.Empty;

    public override string ToString() => $"Widget Id:{Id}, Action:{Action}, Asset:{Asset}, Mode:{Mode}";
}
