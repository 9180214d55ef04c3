using Engine.Board.Events;

namespace Engine.Driver;

/// <summary>Who will touch a ball on its way, and when: the first one whose touch counts ends the flight.</summary>
public sealed class BallFlight(IEnumerable<BallTouch> touches)
{
    private readonly Queue<BallTouch> _touches = new(touches.OrderBy(t => t.Seconds));
    private float _seconds;

    /// <summary>The touches that are due after this step, in their order.</summary>
    public IEnumerable<BallTouch> Step()
    {
        _seconds += HeadlessMatch.StepSeconds;
        while (_touches.TryPeek(out var next) && next.Seconds <= _seconds)
        {
            yield return _touches.Dequeue();
        }
    }
}

/// <param name="Athlete">Who touches the ball.</param>
/// <param name="Intent">What the engine decided when the ball was played.</param>
/// <param name="Seconds">After the ball has left the foot.</param>
public sealed record BallTouch(PitchAthlete Athlete, IntentChallengeEvent Intent, float Seconds);
