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

/// <summary>What all tackles have in common.</summary>
public interface IChallengeStateParams : IDefendStateParameters
{
    /// <summary>Steps of the game until a standing athlete has come to the ball.</summary>
    int FramesBeforeReachingBall { get; }

    /// <summary>How far a tackler lunges who cannot reach the ball, in tiles.</summary>
    float OutOfRangeDistance { get; }

    /// <summary>By how many degrees a tackler stumbles aside who has missed it.</summary>
    float MissAngle { get; }

    ActionSkillTrigger SkillTrigger { get; }

    float DurationSuccess { get; }

    float DurationFail { get; }

    float DurationOutOfRange { get; }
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

    /// <summary>What the animator of either side is in meanwhile.</summary>
    string AnimationStateName { get; }

    IDefendStateParameters ChallengeStateParams { get; }
}
