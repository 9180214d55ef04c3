using Client.Match.Bridge;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

public enum MoveLookType
{
    Forward = 0,
    AtBall = 1,
}

/// <summary>How a way of running looks and how fast it is. Speeds are units a second.</summary>
public sealed class MoveStateParameters : StateParameters
{
    [JsonProperty("athleteSpeedNoBall")]
    public float AthleteSpeedWithoutBall { get; private set; } = 1f;

    [JsonProperty("athleteSpeed")]
    public float AthleteSpeedWithBall { get; private set; } = 1f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 1f;

    [JsonProperty("typeOfMovement")]
    public TypeOfMovement MovementType { get; private set; } = TypeOfMovement.Run;

    public MoveLookType LookType { get; init; }

    /// <summary>Up to how many tiles from the ball an athlete keeps it in view while running.</summary>
    public int MaxTiles { get; init; }

    /// <summary>Whether a change of direction is a movement of its own. The user cannot steer during it.</summary>
    [JsonProperty("hasDirectionTransitions")]
    public bool HasDirectionTransition { get; private set; }

    /// <summary>The smallest such change, in degrees.</summary>
    public float ForwardRotationMinAngle { get; init; }

    [JsonIgnore]
    public bool IsLookAtBall => LookType == MoveLookType.AtBall;

    public float GetMoveSpeed(bool hasBall) => hasBall ? AthleteSpeedWithBall : AthleteSpeedWithoutBall;
}
