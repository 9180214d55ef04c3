namespace Client.Match.Actors.States;

/// <summary>What other states need to know of an athlete who is about to play the ball.</summary>
public interface IInterceptParameters
{
    /// <summary>Seconds from the beginning of the swing until the foot meets the ball.</summary>
    float BallContactDelay { get; }

    /// <summary>Whether it is known how the ball will fly.</summary>
    bool Calculated { get; set; }
}
