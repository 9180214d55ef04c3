namespace Scene.Time;

/// <summary>Game time: a sum of equal steps, scaled by slow motion. What waits for it waits longer while the game is slow.</summary>
public sealed class GameTime
{
    public const float StepSeconds = 1f / SceneClock.StepsPerSecond;

    /// <summary>What a moment may be ahead of its time. Sums of floats must not make anything last a step longer.</summary>
    public const float Tolerance = StepSeconds / 2f;

    /// <summary>1 is normal speed, 0 stands still.</summary>
    public float Scale { get; set => field = Math.Max(value, 0f); } = 1f;

    public float DeltaTime { get; private set; } = StepSeconds;

    public float UnscaledDeltaTime => StepSeconds;

    public double Elapsed { get; private set; }

    public double UnscaledElapsed { get; private set; }

    public long FrameCount { get; private set; }

    internal void Advance()
    {
        DeltaTime = StepSeconds * Scale;
        Elapsed += DeltaTime;
        UnscaledElapsed += StepSeconds;
        FrameCount++;
    }
}
