namespace Engine.Driver;

/// <summary>How fast things go on the pitch: tiles and seconds. The client's figures move by the same numbers.</summary>
public sealed record PitchPace
{
    public float Walk { get; init; } = 2;

    public float Run { get; init; } = 4.5f;

    public float Sprint { get; init; } = 6.5f;

    public float Nitro { get; init; } = 8.5f;

    public float Exhausted { get; init; } = 2.5f;

    /// <summary>The holder is a little slower: it can be caught, but not by walking.</summary>
    public float WithBall { get; init; } = 0.89f;

    public float Receive { get; init; } = 5;

    public float Intercept { get; init; } = 12;

    /// <summary>Degrees a second of a passer or shooter that turns to its target.</summary>
    public float KickTurn { get; init; } = 900;

    /// <summary>From the start of the clip to the ball leaving the foot.</summary>
    public float PassContact { get; init; } = 0.1f;

    /// <inheritdoc cref="PassContact"/>
    public float ShotContact { get; init; } = 0.15f;

    /// <summary>After the ball has left, until the next decision.</summary>
    public float KickRecovery { get; init; } = 0.25f;

    public float TackleApproach { get; init; } = 0.2f;

    public float TackleWon { get; init; } = 0.6f;

    public float TackleMissed { get; init; } = 0.9f;

    public float BallLost { get; init; } = 1;

    public float BallKept { get; init; } = 0.5f;

    /// <summary>How long somebody must run beside the holder before it goes for the ball.</summary>
    public float StealTrigger { get; init; } = 0.5f;

    public float StealPreparation { get; init; } = 0.6f;

    public float StealDuration { get; init; } = 1;

    public float StealNear { get; init; } = 0.3f;

    public float StealFar { get; init; } = 1.6f;

    /// <summary>How far from the body a ball that passes by can be cut out.</summary>
    public float Reach { get; init; } = 1.05f;

    /// <summary>How long before the ball arrives its receiver has it for sure.</summary>
    public float ReceiveContact { get; init; } = 0.12f;

    public float PickUpReach { get; init; } = 2;

    public float Shot { get; init; } = 26;

    public float Rebound { get; init; } = 10;

    /// <summary>How far a ball rolls after a rebound.</summary>
    public float Roll { get; init; } = 2;

    /// <summary>The longer the pass, the harder.</summary>
    public float Pass(float length) => length switch
    {
        < 5.3f => 12,
        < 10.6f => 18,
        _ => 26,
    };
}
