using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>One random draw: the number, the size of its range, and how many draws the match had made before.</summary>
public sealed record TossData(
    [property: JsonProperty("athlete-id")] string AthleteId,
    [property: JsonProperty("toss-type")] TossType TossType,
    [property: JsonProperty("toss")] int Toss,
    [property: JsonProperty("rnd-index")] int RndIndex,
    [property: JsonProperty("out-of")] float OutOf);
