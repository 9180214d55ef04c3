using Newtonsoft.Json;

namespace Engine.Board.Configs;

public sealed class BoardFormations : Dictionary<FormationState, Dictionary<FormationLine, List<AthletePositionData>>>;

public sealed class RingFormations : Dictionary<FormationState, Dictionary<FormationLine, List<AthleteFormationRingData>>>;

/// <summary>Where a team stands, by who has the ball and how far it has come, written for the home side.</summary>
public sealed class BoardFormationsConfig(BoardFormations formations, [JsonProperty("rings")] RingFormations ringFormations)
{
    [JsonProperty("formations", Required = Required.Always)]
    public BoardFormations Formations { get; } = formations;

    [JsonProperty("rings", Required = Required.Always)]
    public RingFormations RingFormations { get; } = ringFormations;
}
