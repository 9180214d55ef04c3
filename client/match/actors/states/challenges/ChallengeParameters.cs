using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States.Challenges;

/// <summary>How an athlete goes for the ball of an opponent. All durations are seconds from the beginning of the lunge.</summary>
public abstract class ChallengeParameters : StateParameters
{
    /// <summary>Until foot and ball meet.</summary>
    [JsonProperty("contactDelay")]
    public float ContactDelay { get; private set; } = 0.2f;

    /// <summary>The fastest lunge, in units a second.</summary>
    [JsonProperty("lungeSpeed")]
    public float LungeSpeed { get; private set; } = 10f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 15f;

    [JsonProperty("durationSuccess")]
    public float DurationSuccess { get; private set; } = 0.4f;

    [JsonProperty("durationFail")]
    public float DurationFail { get; private set; } = 0.9f;

    [JsonProperty("durationOutOfRange")]
    public float DurationOutOfRange { get; private set; } = 0.6f;

    /// <summary>Until an opponent who has lost the ball is up again.</summary>
    [JsonProperty("defendBallFailTime")]
    public float DefendBallFailTime { get; private set; } = 1f;

    /// <summary>Until an opponent who has kept the ball goes on.</summary>
    [JsonProperty("defendBallSuccessTime")]
    public float DefendBallSuccessTime { get; private set; } = 0.5f;

    /// <summary>How a ball flies off that nobody has won.</summary>
    [JsonProperty("deflection")]
    public BallDeflection Deflection { get; private set; } = new();
}

public sealed class TackleStateParameters : ChallengeParameters;

public sealed class SlidingTackleStateParams : ChallengeParameters;

public sealed class StealStateParameters : ChallengeParameters
{
    /// <summary>The closest distance to the ball, in tiles.</summary>
    [JsonProperty("minTileDistance")]
    public float MinTileDistance { get; private set; } = 0.3f;

    /// <summary>The farthest one.</summary>
    [JsonProperty("maxTileDistance")]
    public float MaxTileDistance { get; private set; } = 1.6f;

    /// <summary>Seconds beside the opponent until the athlete begins to press.</summary>
    [JsonProperty("triggerDuration")]
    public float TriggerDuration { get; private set; } = 0.5f;

    /// <summary>Seconds of pressing until it goes for the ball.</summary>
    [JsonProperty("preparationDuration")]
    public float PreparationDuration { get; private set; } = 0.6f;

    /// <summary>While pressing, in units a second.</summary>
    [JsonProperty("athleteSpeed")]
    public float AthleteMoveSpeed { get; private set; } = 4.5f;
}
