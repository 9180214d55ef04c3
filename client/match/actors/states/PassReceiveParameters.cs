using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How an athlete takes a pass. Speeds are units a second.</summary>
public sealed class PassReceiveParameters : StateParameters
{
    [JsonProperty("athleteSpeed")]
    public float Speed { get; private set; }

    /// <summary>To a ball that would otherwise be there first.</summary>
    public float MaxSpeed { get; init; } = 6.5f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    public float RotationSpeed { get; init; }

    /// <summary>Seconds before the touch at which the leg goes out.</summary>
    public float GroundPassOnTheMoveDuration { get; init; }

    /// <summary>Seconds before the touch at which the chest comes up.</summary>
    public float ChestDuration { get; init; }

    /// <summary>Seconds that an athlete needs at the place to stand ready for a high ball.</summary>
    public float ChestMoveDelay { get; init; }

    /// <summary>How far a ball flies off that the athlete cannot hold, in whole units of the world.</summary>
    public int MinDeflectDistance { get; init; }

    /// <summary>The first distance that is too far.</summary>
    public int MaxDeflectDistance { get; init; }

    public BallMovementData LegDeflectData { get; init; } = new();

    public BallMovementData ChestDeflectData { get; init; } = new();
}
