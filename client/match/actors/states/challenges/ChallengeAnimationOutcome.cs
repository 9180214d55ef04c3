namespace Client.Match.Actors.States.Challenges;

/// <summary>What both sides of a tackle show. The animator knows these numbers.</summary>
public enum ChallengeAnimationOutcome
{
    Success = 1,

    /// <summary>Has lost the ball to an opponent in front.</summary>
    OpponentLoseFront = 2,

    /// <summary>Has lost it to an opponent from behind.</summary>
    OpponentLoseBack = 3,

    /// <summary>Has missed the ball, coming from the front.</summary>
    FailOriginFront = 4,
    FailOriginBack = 5,

    /// <summary>Has kept the ball against an opponent in front.</summary>
    FailOpponentFront = 6,
    FailOpponentBack = 7,
    OutOfReach = 8,
}

/// <summary>What both sides of a steal show, and how a tackler struggles beside an opponent before it.</summary>
public enum StealAnimationOutcome
{
    None = 0,
    StruggleMoveFront = 1,
    StruggleMoveLeft = 2,
    StruggleMoveRight = 3,
    FrontSuccess = 4,
    SuccessBackLeft = 5,
    SuccessBackRight = 6,

    /// <summary>Loses the ball.</summary>
    SuccessOpponent = 7,

    /// <summary>Has missed the ball from the side.</summary>
    BackFail = 8,

    /// <summary>Keeps the ball.</summary>
    BackFailOpponent = 9,
    FrontFail = 10,
    FrontFailOpponent = 11,
}
