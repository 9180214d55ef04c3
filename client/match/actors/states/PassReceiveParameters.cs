using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How an athlete takes a pass. Speeds are units a second.</summary>
public sealed class PassReceiveParameters : StateParameters
{
    [JsonProperty("athleteSpeed")]
    public float Speed { get; private set; }

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    public float RotationSpeed { get; init; }

    /// <summary>How many seconds before the ball is there the leg goes out.</summary>
    public float GroundPassOnTheMoveDuration { get; init; }

    /// <summary>Seconds from then on until the ball is at the foot.</summary>
    public float GroundPassOnTheMoveDurationToConnect { get; init; }

    /// <summary>How many seconds before the ball is there the chest comes up.</summary>
    public float ChestDuration { get; init; }

    /// <summary>Seconds that an athlete needs at the place, besides the turn, to stand ready for a high ball.</summary>
    public float ChestMoveDelay { get; init; }

    /// <summary>How far a ball flies off that the athlete cannot hold, in whole units of the world.</summary>
    public int MinDeflectDistance { get; init; }

    /// <summary>The first distance that is too far.</summary>
    public int MaxDeflectDistance { get; init; }

    public BallMovementData LegDeflectData { get; init; } = new();

    public BallMovementData ChestDeflectData { get; init; } = new();
}
