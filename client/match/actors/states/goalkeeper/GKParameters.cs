using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Newtonsoft.Json;

namespace Client.Match.Actors.States.Goalkeeper;

public sealed class GKGetReadyParameters : StateParameters
{
    /// <summary>Units a second.</summary>
    [JsonProperty("speed")]
    public float AthleteMovementSpeed { get; private set; } = 2f;

    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 10f;

    /// <summary>Seconds for which a keeper that is to hold his place does so.</summary>
    [JsonProperty("minDuration")]
    public float MinDuration { get; private set; } = 0.5f;
}

public sealed class GKSaveParameters : StateParameters
{
    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 10f;

    /// <summary>How the ball flies off the keeper.</summary>
    [JsonProperty("deflection")]
    public BallDeflection Deflection { get; private set; } = new();

    /// <summary>What the keeper shows, one for each outcome.</summary>
    [JsonProperty("actions")]
    public List<GKActionConfig> Actions { get; private set; } = [];
}

/// <summary>One way to go for the ball.</summary>
/// <param name="Outcome">What comes of it.</param>
/// <param name="AnimationName">The beginning of the clip's name, without its side and height.</param>
/// <param name="ImpactTime">Seconds from the beginning of the clip until keeper and ball meet.</param>
/// <param name="Recovery">Seconds from then on until the keeper is on his feet.</param>
public sealed record GKActionConfig(
    [property: JsonProperty("outcome")] ExecuteActionOutcome Outcome,
    [property: JsonProperty("animation")] string AnimationName,
    [property: JsonProperty("impactTime")] float ImpactTime,
    [property: JsonProperty("recovery")] float Recovery);
