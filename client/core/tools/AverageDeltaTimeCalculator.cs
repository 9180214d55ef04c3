using Scene.Objects;

namespace Client.Core.Tools;

/// <summary>How long a step lasts on average, measured anew about every ten seconds. Slow motion does not change it.</summary>
public sealed class AverageDeltaTimeCalculator : Component
{
    private const float ResetInterval = 10f;

    // Double, so that equal steps have exactly their own length as their average: the ball flies by it, whenever a match begins.
    private double _totalDeltaTime;
    private int _frameCount;

    /// <summary>In seconds.</summary>
    public float AverageDeltaTime { get; private set; }

    public void ResetAverageCalculation()
    {
        _totalDeltaTime = 0;
        _frameCount = 0;
    }

    protected override void Update()
    {
        _totalDeltaTime += World.Time.UnscaledDeltaTime;
        _frameCount++;
        AverageDeltaTime = (float)(_totalDeltaTime / _frameCount);
        if (_totalDeltaTime >= ResetInterval)
        {
            ResetAverageCalculation();
        }
    }
}
