using Client.Match.Actors.Ball;
using Client.Match.Field;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

public sealed class KickStateParameters : PlayBallParameters
{
    /// <summary>What the ball does when it comes back from post or bar.</summary>
    [JsonProperty("crossbarDeflection")]
    public BallDeflection CrossbarDeflection { get; private set; } = new();

    [JsonIgnore]
    public ShotLayer ShotLayer => IsHigh ? ShotLayer.Aerial : ShotLayer.Grounded;
}
