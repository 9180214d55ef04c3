namespace Engine.Driver;

/// <summary>How fast things go on the pitch: tiles and seconds. The client's figures move by the same numbers.</summary>
public static class PitchPace
{
    public const float Walk = 2;

    public const float Run = 4.5f;

    public const float Sprint = 6.5f;

    public const float Nitro = 8.5f;

    public const float Exhausted = 2.5f;

    /// <summary>The holder is a little slower: it can be caught, but not by walking.</summary>
    public const float WithBall = 0.89f;

    public const float Receive = 5;

    public const float Intercept = 12;

    /// <summary>Degrees a second of a passer or shooter that turns to its target.</summary>
    public const float KickTurn = 900;

    /// <summary>From the start of the clip to the ball leaving the foot.</summary>
    public const float PassContact = 0.1f;

    /// <inheritdoc cref="PassContact"/>
    public const float ShotContact = 0.15f;

    /// <summary>After the ball has left, until the next decision.</summary>
    public const float KickRecovery = 0.25f;

    public const float TackleApproach = 0.2f;

    public const float TackleWon = 0.6f;

    public const float TackleMissed = 0.9f;

    public const float BallLost = 1;

    public const float BallKept = 0.5f;

    /// <summary>How long somebody must run beside the holder before it goes for the ball.</summary>
    public const float StealTrigger = 0.5f;

    public const float StealPreparation = 0.6f;

    public const float StealDuration = 1;

    public const float StealNear = 0.3f;

    public const float StealFar = 1.6f;

    /// <summary>From so far away on a shot leaves a goalkeeper the time to catch it.</summary>
    public const float CatchDistance = 8;

    /// <summary>How far from the body a ball that passes by can be cut out.</summary>
    public const float Reach = 1.05f;

    /// <summary>How long before the ball arrives its receiver has it for sure.</summary>
    public const float ReceiveContact = 0.12f;

    public const float PickUpReach = 2;

    public const float Shot = 26;

    public const float Rebound = 10;

    /// <summary>How far a ball rolls after a rebound.</summary>
    public const float Roll = 2;

    /// <summary>The longer the pass, the harder.</summary>
    public static float Pass(float length) => length switch
    {
        < 5.3f => 12,
        < 10.6f => 18,
        _ => 26,
    };
}
