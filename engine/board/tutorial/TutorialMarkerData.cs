using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Tutorial;

[JsonConverter(typeof(WireEnumConverter))]
public enum TutorialMarkerType
{
    [EnumMember(Value = "athletes")]
    Athletes = 0,

    [EnumMember(Value = "gate")]
    Gate = 1,

    [EnumMember(Value = "tile")]
    Tile = 2,

    [EnumMember(Value = "button")]
    Button = 3,
}

/// <summary>Something that the client points at.</summary>
[JsonConverter(typeof(TutorialMarkerConverter))]
public abstract class TutorialMarkerData(TutorialMarkerType markerType)
{
    [JsonProperty("type")]
    public TutorialMarkerType MarkerType { get; } = markerType;

    [JsonProperty("show-in-fov")]
    public bool ShowInFOV { get; set; }
}

public sealed class AthletesTutorialMarkerData(List<string> athletes) : TutorialMarkerData(TutorialMarkerType.Athletes)
{
    [JsonProperty("athletes")]
    public List<string> Athletes { get; } = athletes;
}

public sealed class GateTutorialMarkerData(AthleteTeamSide side) : TutorialMarkerData(TutorialMarkerType.Gate)
{
    [JsonProperty("side")]
    public AthleteTeamSide Side { get; } = side;
}

public sealed class TileTutorialMarkerData(Vector2 tile) : TutorialMarkerData(TutorialMarkerType.Tile)
{
    [JsonProperty("tile")]
    public Vector2 Tile { get; } = tile;
}

public sealed class InputButtonMarkerData(string actionId) : TutorialMarkerData(TutorialMarkerType.Button)
{
    [JsonProperty("action-id")]
    public string ActionId { get; } = actionId;
}

public sealed class TutorialMarkerConverter : DataJsonConverter<TutorialMarkerData>
{
    protected override TutorialMarkerData Read(JObject source, JsonSerializer serializer)
    {
        TutorialMarkerData marker = GetKind<TutorialMarkerType>(source) switch
        {
            TutorialMarkerType.Athletes => new AthletesTutorialMarkerData(GetRequired<List<string>>(source, serializer, "athletes")),
            TutorialMarkerType.Gate => new GateTutorialMarkerData(GetEnum(source, "side", AthleteTeamSide.Home)),
            TutorialMarkerType.Tile => new TileTutorialMarkerData(GetData<Vector2>(source, serializer, "tile")),
            TutorialMarkerType.Button => new InputButtonMarkerData(GetRequired<string>(source, serializer, "action-id")),
            _ => throw new JsonSerializationException($"Unknown marker type {source["type"]}"),
        };

        marker.ShowInFOV = GetData(source, serializer, "show-in-fov", defaultValue: false);
        return marker;
    }
}
