using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Server.Session;

/// <summary>A word of the server that may stand in the way of the game: maintenance, or a version that is too old.</summary>
public sealed class MessageDialogData : BaseDataRecord
{
    [JsonProperty("assetName")]
    public string? AssetName { get; private set; }

    [JsonProperty("action")]
    public string? Action { get; private set; }

    [JsonProperty("context")]
    public MessageDialogContext? Context { get; private set; }

    public override string GetJSONName() => "messageDialog";
}

public sealed class MessageDialogContext
{
    [JsonProperty("url")]
    public string? Url { get; private set; }
}
