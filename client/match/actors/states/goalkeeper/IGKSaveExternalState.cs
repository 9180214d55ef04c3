using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>A save as the one who plays the ball sees it.</summary>
public interface IGKSaveExternalState : IExternalState
{
    /// <summary>What the engine has decided.</summary>
    ExecuteActionOutcome DesiredOutcome { get; }

    /// <summary>Tells the keeper how the ball will fly, when the clip of the shot begins.</summary>
    void Init(string? athleteWithBall, BallMovementData ballMovementData);
}
