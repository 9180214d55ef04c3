using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How an athlete takes a pass. Speeds are units a second.</summary>
public sealed class PassReceiveParameters : StateParameters
{
    [JsonProperty("athleteSpeed")]
    public float Speed { get; private set; } = 5f;

    /// <summary>To a ball that would otherwise be there first.</summary>
    [JsonProperty("maxSpeed")]
    public float MaxSpeed { get; private set; } = 6.5f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float RotationSpeed { get; private set; } = 15f;

    /// <summary>Seconds before the touch at which the leg goes out.</summary>
    [JsonProperty("groundPassOnTheMoveDuration")]
    public float GroundPassOnTheMoveDuration { get; private set; } = 0.12f;

    /// <summary>Seconds before the touch at which the chest comes up.</summary>
    [JsonProperty("chestDuration")]
    public float ChestDuration { get; private set; } = 0.15f;

    /// <summary>Seconds that an athlete needs at the place to stand ready for a high ball.</summary>
    [JsonProperty("chestMoveDelay")]
    public float ChestMoveDelay { get; private set; } = 0.1f;

    /// <summary>How far a ball flies off that the athlete cannot hold, in units of the world.</summary>
    [JsonProperty("minDeflectDistance")]
    public float MinDeflectDistance { get; private set; } = 2f;

    [JsonProperty("maxDeflectDistance")]
    public float MaxDeflectDistance { get; private set; } = 5f;

    [JsonProperty("legDeflectData")]
    public BallMovementData LegDeflectData { get; private set; } = new();

    [JsonProperty("chestDeflectData")]
    public BallMovementData ChestDeflectData { get; private set; } = new();
}
