namespace Client.Match.Actors.States;

/// <summary>What others need to know of somebody who is about to play the ball.</summary>
public interface IInterceptParameters
{
    /// <summary>Whether it is clear by now how the ball will fly.</summary>
    bool Calculated { get; set; }

    /// <summary>Seconds from the beginning of the clip until the ball leaves the foot.</summary>
    float BallContactDelay { get; }
}
