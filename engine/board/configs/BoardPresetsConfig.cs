using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>The named areas of the pitch and the placements at restarts, written for the home side.</summary>
public sealed class BoardPresetsConfig(
    Dictionary<BoardAreas, AreaData> areas, Dictionary<BoardPositions, List<BoardPositionsData>> positions)
{
    [JsonProperty("areas", Required = Required.Always)]
    public Dictionary<BoardAreas, AreaData> Areas { get; } = areas;

    [JsonProperty("positions", Required = Required.Always)]
    public Dictionary<BoardPositions, List<BoardPositionsData>> Positions { get; } = positions;
}
