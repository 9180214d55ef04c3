using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>An athlete's place on a ring around the ball or its own goal.</summary>
public sealed record AthleteFormationRingData(
    [property: JsonProperty("role", Required = Required.Always)] AthleteRole Role,
    [property: JsonProperty("roleIndex")] int RoleIndex,
    [property: JsonProperty("angle", Required = Required.Always)] int Angle,
    [property: JsonProperty("target")] FormationRingTargetType Target,
    [property: JsonProperty("distance", Required = Required.Always)] float Distance)
{
    public AthleteFormationRingData Mirror() => this with { Angle = (int)AngleExtensions.MirrorAngle(Angle) };
}
