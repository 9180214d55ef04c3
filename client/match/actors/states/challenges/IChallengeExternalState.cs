using Client.Match.Bridge;

namespace Client.Match.Actors.States.Challenges;

/// <summary>What an athlete with the ball needs to know of how it is challenged.</summary>
public interface IDefendStateParameters
{
    /// <summary>Seconds until an opponent who has lost the ball is up again.</summary>
    float DefendBallFailTime { get; }

    /// <summary>Seconds until an opponent who has kept the ball goes on.</summary>
    float DefendBallSuccessTime { get; }
}

/// <summary>The challenger, as the athlete with the ball sees it.</summary>
public interface IChallengeExternalState
{
    string InterceptorId { get; }

    ExecuteActionOutcome ChallengeActionOutcome { get; }

    /// <summary>The challenger's trigger. It also shows the other side.</summary>
    string AnimationTrigger { get; }

    /// <summary>The float that chooses what the trigger shows.</summary>
    string AnimationState { get; }

    /// <summary>When foot and ball meet.</summary>
    double ContactTime { get; }

    IDefendStateParameters ChallengeStateParams { get; }
}
