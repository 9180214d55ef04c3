using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>How athletes stand.</summary>
public sealed class IdleStateParameters : StateParameters
{
    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; private set; } = 1f;

    /// <summary>Seconds until an athlete who waits for the kick-off shows that it is waiting.</summary>
    public float IdleBreakerMinPause { get; init; } = 1f;

    /// <inheritdoc cref="IdleBreakerMinPause"/>
    public float IdleBreakerMaxPause { get; init; } = 3f;
}
