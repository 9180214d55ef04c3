using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States;

/// <summary>What a shooter and a goalkeeper tell each other.</summary>
public interface IGKSaveExternalState : IExternalState
{
    /// <summary>What will come of the save. The engine decides it with the shot.</summary>
    ExecuteActionOutcome DesiredOutcome { get; }

    /// <summary>The shooter swings the leg.</summary>
    /// <param name="flight">The way that the ball will take.</param>
    /// <param name="secondsToKick">Until then.</param>
    void Init(BallMovementData flight, float secondsToKick);
}
