using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States;

/// <summary>How an athlete cuts out a ball.</summary>
public sealed class InterceptStateParameters : StateParameters
{
    /// <summary>The fastest run to a ball that can be won, in units a second.</summary>
    public float AthleteSpeed { get; init; } = 4f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    public float RotationSpeed { get; init; } = 10f;

    /// <summary>A ball that flies higher is out of reach.</summary>
    public float MaxJumpHeight { get; init; } = 2f;

    /// <summary>Above this height the ball is met with the chest.</summary>
    public float MinJumpHeight { get; init; } = 0.5f;

    /// <summary>Seconds from the beginning of the clip until foot and ball meet.</summary>
    public float LegReachBallTime { get; init; }

    /// <summary>The same for the chest.</summary>
    public float ChestReachBallTime { get; init; }

    /// <summary>The width of the cone into which a ball goes that is only touched, in degrees.</summary>
    public float DeflectConeAngle { get; init; } = 80f;

    /// <summary>How far it goes, in units.</summary>
    public float MinDeflectRange { get; init; } = 3f;

    public float MaxDeflectRange { get; init; } = 5f;

    /// <summary>How it does so off a leg.</summary>
    public BallMovementData LegDeflectData { get; init; } = new();

    public BallMovementData ChestDeflectData { get; init; } = new();
}
