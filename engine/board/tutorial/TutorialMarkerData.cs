/*
 * Describes what the client highlights during a lesson: athletes, a gate, a tile or an input
 * button. The converter reads "type", creates the matching marker with starting values and lets
 * Json.NET fill in the rest. Because of that second step the properties have setters and the
 * classes have constructors without parameters.
 */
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
    /// <summary>
    /// Has no setter, so filling the marker from JSON leaves the kind that the constructor gave it.
    /// </summary>
    [JsonProperty("type")]
    public TutorialMarkerType MarkerType { get; } = markerType;

    /// <summary>
    /// Stays false when the JSON does not name it.
    /// </summary>
    [JsonProperty("show-in-fov")]
    public bool ShowInFOV { get; set; }
}

public sealed class AthletesTutorialMarkerData(TutorialMarkerType markerType, List<string> athletes) : TutorialMarkerData(markerType)
{
    /// <summary>
    /// Each marker gets a list of its own. Json.NET by default adds to a list that is already
    /// there, so a shared one would mix the athletes of several markers.
    /// </summary>
    public AthletesTutorialMarkerData()
        : this(TutorialMarkerType.Athletes, [])
    {
    }

    [JsonProperty("athletes", Required = Required.Always)]
    public List<string> Athletes { get; private set; } = athletes;
}

public sealed class GateTutorialMarkerData(TutorialMarkerType markerType, AthleteTeamSide side) : TutorialMarkerData(markerType)
{
    /// <summary>
    /// The home side remains when "side" is absent.
    /// </summary>
    public GateTutorialMarkerData()
        : this(TutorialMarkerType.Gate, AthleteTeamSide.Home)
    {
    }

    [JsonProperty("side")]
    public AthleteTeamSide Side { get; private set; } = side;
}

public sealed class TileTutorialMarkerData(TutorialMarkerType markerType, Vector2 tile) : TutorialMarkerData(markerType)
{
    public TileTutorialMarkerData()
        : this(TutorialMarkerType.Tile, Vector2.Zero)
    {
    }

    [JsonProperty("tile")]
    public Vector2 Tile { get; private set; } = tile;
}

public sealed class InputButtonMarkerData(TutorialMarkerType markerType, string actionId) : TutorialMarkerData(markerType)
{
    /// <summary>
    /// The empty id is only a start: reading throws when "action-id" is missing.
    /// </summary>
    public InputButtonMarkerData()
        : this(TutorialMarkerType.Button, string.Empty)
    {
    }

    [JsonProperty("action-id", Required = Required.Always)]
    public string ActionId { get; private set; } = actionId;
}

public sealed class TutorialMarkerConverter : DataJsonConverter<TutorialMarkerData>
{
    protected override TutorialMarkerData Read(JObject source, JsonSerializer serializer)
    {
        TutorialMarkerData marker = GetKind<TutorialMarkerType>(source) switch
        {
            TutorialMarkerType.Athletes => new AthletesTutorialMarkerData(),
            TutorialMarkerType.Gate => new GateTutorialMarkerData(),
            TutorialMarkerType.Tile => new TileTutorialMarkerData(),
            TutorialMarkerType.Button => new InputButtonMarkerData(),
            _ => throw new JsonSerializationException($"Unknown marker type {source["type"]}"),
        };
        using var reader = source.CreateReader();
        // Populate works on the marker just made. Deserializing to a marker type here would call
        // this converter again, without end.
        serializer.Populate(reader, marker);
        return marker;
    }
}
