namespace Scene.Time;

/// <summary>
/// Turns the time between two pictures into whole steps, so that a game runs the same at every frame rate.
/// </summary>
public sealed class StepPacer
{
    // After a long pause the game goes on from where it was instead of hurrying after the clock.
    private const int MostSteps = 5;

    // One step is due at once: before it there is nothing to show.
    private double _waiting = GameTime.StepSeconds;

    /// <summary>How much of the next step has passed: between the last two steps, a picture shows things in between.</summary>
    public float Part => (float)(_waiting / GameTime.StepSeconds);

    /// <summary>How many steps are due after that time.</summary>
    public int Pass(double seconds)
    {
        _waiting = Math.Min(_waiting + seconds, MostSteps * (double)GameTime.StepSeconds);
        var steps = (int)(_waiting / GameTime.StepSeconds);
        _waiting -= steps * (double)GameTime.StepSeconds;
        return steps;
    }
}
