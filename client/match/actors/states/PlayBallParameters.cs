using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How an athlete plays the ball away.</summary>
public abstract class PlayBallParameters : StateParameters, IInterceptParameters
{
    /// <summary>Degrees a second.</summary>
    public float AthleteRotationSpeed { get; init; } = 15f;

    /// <summary>Seconds from the beginning of the swing until foot and ball meet.</summary>
    public float BallContactDelay { get; init; }

    public List<BallRangeParameters> BallMovements { get; init; } = [];

    [JsonIgnore]
    public bool Calculated { get; set; }

    /// <summary>Whether the ball goes up into the air.</summary>
    [JsonIgnore]
    public abstract bool IsHigh { get; }
}
