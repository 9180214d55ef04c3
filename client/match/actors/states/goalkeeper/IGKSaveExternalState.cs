using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>A save as the one who shoots sees it.</summary>
public interface IGKSaveExternalState : IExternalState
{
    /// <summary>What the engine has decided. A save for which there is no time is left to the frame.</summary>
    ExecuteActionOutcome DesiredOutcome { get; }

    /// <summary>The shooter swings the leg: the goalkeeper sees where the ball will go.</summary>
    void Init(string athleteWithBall, BallMovementData ballMovementData);
}
