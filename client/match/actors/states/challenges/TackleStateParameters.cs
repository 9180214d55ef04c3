using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States.Challenges;

/// <summary>How an athlete goes for the ball of an opponent. All durations are seconds from the beginning of the lunge.</summary>
public class TackleStateParameters : StateParameters, IDefendStateParameters
{
    /// <summary>Steps of the game until foot and ball meet.</summary>
    [JsonProperty("framesBeforeReachingBall")]
    public int FramesBeforeReachingBall { get; private set; } = 12;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("athleteRotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 15f;

    /// <summary>The fastest lunge, in units a second.</summary>
    [JsonProperty("lungeSpeed")]
    public float LungeSpeed { get; private set; } = 10f;

    /// <summary>How far somebody lunges who cannot reach the ball, in tiles.</summary>
    [JsonProperty("outOfRangeDistance")]
    public float OutOfRangeDistance { get; private set; } = 2f;

    /// <summary>In units a second.</summary>
    [JsonProperty("outOfRangeSpeed")]
    public float OutOfRangeSpeed { get; private set; } = 5f;

    /// <summary>By how many degrees somebody stumbles who has missed it.</summary>
    [JsonProperty("missAngle")]
    public float MissAngle { get; private set; } = 40f;

    [JsonProperty("durationSuccess")]
    public float DurationSuccess { get; private set; } = 0.4f;

    [JsonProperty("durationFail")]
    public float DurationFail { get; private set; } = 0.9f;

    /// <summary>Until somebody who has missed the ball can run again, if not yet tackle.</summary>
    [JsonProperty("durationStumble")]
    public float DurationStumble { get; private set; } = 0.55f;

    [JsonProperty("durationOutOfRange")]
    public float DurationOutOfRange { get; private set; } = 0.6f;

    [JsonProperty("defendBallDurationSuccess")]
    public float DefendBallSuccessTime { get; private set; } = 0.5f;

    [JsonProperty("defendBallDurationFail")]
    public float DefendBallFailTime { get; private set; } = 1f;

    /// <summary>How far in front of the body the foot meets the ball, in units.</summary>
    [JsonProperty("preInterceptDistance")]
    public float PreInterceptDistance { get; private set; } = 1.1f;

    /// <summary>How far somebody who has won the ball runs on, in units.</summary>
    [JsonProperty("postInterceptDistance")]
    public float PostInterceptDistance { get; private set; } = 1f;

    /// <summary>How far a ball flies that nobody has won, in units.</summary>
    [JsonProperty("deflectMinRange")]
    public float DeflectMinRange { get; private set; } = 2f;

    [JsonProperty("deflectMaxRange")]
    public float DeflectMaxRange { get; private set; } = 5f;

    /// <summary>How it does so.</summary>
    [JsonProperty("ballMovementData")]
    public BallMovementData BallMovementData { get; private set; } = new();

    /// <summary>Of a contact that takes the ball off somebody.</summary>
    [JsonProperty("sound")]
    public string Sound { get; private set; } = "tackle";
}

public sealed class SlidingTackleStateParams : TackleStateParameters
{
    /// <summary>After the contact, in units a second.</summary>
    [JsonProperty("slideSpeed")]
    public float SlideSpeed { get; private set; } = 6f;

    /// <summary>The whole way, the approach included.</summary>
    [JsonProperty("slideDistance")]
    public float SlideDistance { get; private set; } = 3.5f;
}

public sealed class StealStateParameters : TackleStateParameters
{
    /// <summary>While pressing, in units a second.</summary>
    [JsonProperty("athleteMoveSpeed")]
    public float AthleteMoveSpeed { get; private set; } = 4.5f;

    /// <summary>The closest distance to the ball, in tiles.</summary>
    [JsonProperty("minTileDistance")]
    public float MinTileDistance { get; private set; } = 0.3f;

    /// <summary>The farthest one.</summary>
    [JsonProperty("maxTileDistance")]
    public float MaxTileDistance { get; private set; } = 1.6f;

    /// <summary>How often an opponent may get away until the athlete gives up.</summary>
    [JsonProperty("opponentMaxExits")]
    public int OpponentMaxExits { get; private set; } = 2;

    /// <summary>For how many seconds.</summary>
    [JsonProperty("opponentMaxExitTime")]
    public float OpponentMaxExitTime { get; private set; } = 2f;

    /// <summary>Seconds of pressing until it goes for the ball.</summary>
    [JsonProperty("preparationDuration")]
    public float PreparationDuration { get; private set; } = 0.6f;

    /// <summary>Seconds beside the opponent until the athlete begins to press.</summary>
    [JsonProperty("triggerDuration")]
    public float TriggerDuration { get; private set; } = 0.5f;
}
