namespace Client.Match.Actors.States;

/// <summary>What others need to know of somebody who is about to play the ball.</summary>
public interface IInterceptParameters
{
    /// <summary>Whether it is certain how the ball flies.</summary>
    bool Calculated { get; set; }

    /// <summary>Seconds from the beginning of the swing until the foot meets the ball.</summary>
    float BallContactDelay { get; }
}
