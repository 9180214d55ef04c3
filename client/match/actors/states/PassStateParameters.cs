using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States;

public enum PassTrajectory
{
    /// <summary>High over the opponents, onto the chest.</summary>
    AerialHigh = 0,

    /// <summary>A hop that ends at the foot.</summary>
    AerialLow = 1,

    Grounded = 2,
}

public sealed class PassStateParameters : PlayBallParameters
{
    public PassStateParameters() => BallContactDelay = 0.15f;

    /// <summary>What the passer means to play. The receiver may have to ask for something simpler.</summary>
    public PassTrajectory DesiredTrajectory { get; init; }

    /// <summary>For high passes; all others fly as <see cref="PlayBallParameters.BallMovements"/> say.</summary>
    public List<BallRangeParameters> AerialHighBallMovements { get; init; } = [];

    public override bool IsHigh => DesiredTrajectory == PassTrajectory.AerialHigh;
}
