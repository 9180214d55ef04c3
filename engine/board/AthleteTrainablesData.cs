using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>The ten attributes that the score formulas read.</summary>
public sealed record AthleteTrainablesData(
    [property: JsonProperty("accuracy")] int Accuracy = 0,
    [property: JsonProperty("power")] int Power = 0,
    [property: JsonProperty("technique")] int Technique = 0,
    [property: JsonProperty("vision")] int Vision = 0,
    [property: JsonProperty("tactics")] int Tactics = 0,
    [property: JsonProperty("strength")] int Strength = 0,
    [property: JsonProperty("instincts")] int Instincts = 0,
    [property: JsonProperty("acceleration")] int Acceleration = 0,
    [property: JsonProperty("aggression")] int Aggression = 0,
    [property: JsonProperty("agility")] int Agility = 0);
