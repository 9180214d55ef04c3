using Client.Match.Actors.Ball;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How an athlete cuts out a ball.</summary>
public sealed class InterceptStateParameters : StateParameters
{
    /// <summary>The fastest run to a ball that can be won, in units a second.</summary>
    [JsonProperty("athleteSpeed")]
    public float AthleteSpeed { get; private set; } = 8f;

    /// <summary>The same for somebody who slides into its way, because no run would do.</summary>
    [JsonProperty("slideSpeed")]
    public float SlideSpeed { get; private set; } = 12f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float RotationSpeed { get; private set; } = 15f;

    /// <summary>A ball that flies higher is out of reach.</summary>
    [JsonProperty("maxJumpHeight")]
    public float MaxJumpHeight { get; private set; } = 2f;

    /// <summary>Above this height the ball is met with the chest.</summary>
    [JsonProperty("minJumpHeight")]
    public float MinJumpHeight { get; private set; } = 0.7f;

    /// <summary>Seconds from the beginning of the clip until foot and ball meet.</summary>
    [JsonProperty("legReachBallTime")]
    public float LegReachBallTime { get; private set; } = 0.15f;

    /// <summary>The same for the chest.</summary>
    [JsonProperty("chestReachBallTime")]
    public float ChestReachBallTime { get; private set; } = 0.18f;

    /// <summary>Seconds from then on until the athlete may do something else.</summary>
    [JsonProperty("recovery")]
    public float Recovery { get; private set; } = 0.2f;

    /// <summary>The same after a slide.</summary>
    [JsonProperty("slideRecovery")]
    public float SlideRecovery { get; private set; } = 0.45f;

    /// <summary>The width of the cone into which a ball goes that is only touched, in degrees.</summary>
    [JsonProperty("deflectConeAngle")]
    public float DeflectConeAngle { get; private set; } = 80f;

    /// <summary>How far it goes, in units.</summary>
    [JsonProperty("minDeflectRange")]
    public float MinDeflectRange { get; private set; } = 3f;

    [JsonProperty("maxDeflectRange")]
    public float MaxDeflectRange { get; private set; } = 5f;

    /// <summary>How it does so off a leg.</summary>
    [JsonProperty("legDeflectData")]
    public BallMovementData LegDeflectData { get; private set; } = new();

    [JsonProperty("chestDeflectData")]
    public BallMovementData ChestDeflectData { get; private set; } = new();
}
