using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>Where an athlete of a team stands in a formation or at a restart.</summary>
[method: JsonConstructor]
public sealed record AthletePositionData(
    [property: JsonProperty("side", Required = Required.Always)] AthleteTeamSide Side,
    [property: JsonProperty("role", Required = Required.Always)] AthleteRole Role,
    [property: JsonProperty("roleIndex")] int RoleIndex,
    [property: JsonProperty("cords", Required = Required.Always)] Vector2 Cords,
    [property: JsonProperty("lookAt")] int LookAt) : IAthleteInfo, IAthleteRoleInfo
{
    public AthletePositionData(AthleteData athlete, Vector2 cords, int lookAt)
        : this(athlete.Side, athlete.Role, athlete.RoleIndex, cords, lookAt)
    {
    }

    /// <summary>The same place as the other side sees it.</summary>
    public AthletePositionData Mirror(Vector2 size) => this with
    {
        Side = Side.Other(),
        Cords = size - Cords - Vector2.One,
        LookAt = (int)AngleExtensions.MirrorAngle(LookAt),
    };

    public AthletePositionData LookAtCords(Vector2 target) => this with { LookAt = (target - Cords).ToWorldAngle() };

    /// <summary>The same athlete at another place: the argument is the place, not a distance.</summary>
    public AthletePositionData Offset(Vector2 cords) => this with { Cords = cords };
}
