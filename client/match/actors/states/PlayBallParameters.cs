using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How an athlete plays the ball away.</summary>
public abstract class PlayBallParameters : StateParameters
{
    /// <summary>Degrees a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 900f;

    /// <summary>Seconds from the beginning of the swing until the foot meets the ball.</summary>
    [JsonProperty("ballContactDelay")]
    public float BallContactDelay { get; private set; } = 0.1f;

    /// <summary>Seconds from then on until the athlete may do something else.</summary>
    [JsonProperty("recovery")]
    public float Recovery { get; private set; } = 0.2f;

    [JsonProperty("isHigh")]
    public bool IsHigh { get; private set; }

    [JsonProperty("ballMovements")]
    public List<BallRange> BallMovements { get; private set; } = [];
}
