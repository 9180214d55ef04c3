using Client.Match.Actors.Ball;
using Client.Match.Field;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

public sealed class KickStateParameters : PlayBallParameters
{
    [JsonProperty("shotLayer")]
    public ShotLayer ShotLayer { get; private set; }

    /// <summary>How far a ball comes back from post or bar, in units of the world.</summary>
    [JsonProperty("minCrossbarDeflectDistance")]
    public float MinCrossbarDeflectDistance { get; private set; }

    [JsonProperty("maxCrossbarDeflectDistance")]
    public float MaxCrossbarDeflectDistance { get; private set; }

    /// <summary>How it does so after a low shot.</summary>
    [JsonProperty("groundedDeflectData")]
    public BallMovementData GroundedDeflectData { get; private set; } = new();

    /// <inheritdoc cref="GroundedDeflectData"/>
    [JsonProperty("aerialDeflectData")]
    public BallMovementData AerialDeflectData { get; private set; } = new();

    public override bool IsHigh => ShotLayer == ShotLayer.Aerial;
}
