using Client.Match.Actors.Ball;
using Client.Match.Field;

namespace Client.Match.Actors.States;

public sealed class KickStateParameters : PlayBallParameters
{
    public ShotLayer ShotLayer { get; init; }

    /// <summary>How far a ball comes back from post or bar, in units of the world.</summary>
    public float MinCrossbarDeflectDistance { get; init; }

    public float MaxCrossbarDeflectDistance { get; init; }

    /// <summary>How it does so after a low shot.</summary>
    public BallMovementData GroundedDeflectData { get; init; } = new();

    /// <inheritdoc cref="GroundedDeflectData"/>
    public BallMovementData AerialDeflectData { get; init; } = new();

    public override bool IsHigh => ShotLayer == ShotLayer.Aerial;
}
