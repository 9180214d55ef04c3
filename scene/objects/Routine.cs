using Scene.Time;

namespace Scene.Objects;

/// <summary>Work that stretches over several steps. It ends with its object.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _until;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    internal Component Owner { get; }

    internal bool WaitsForEndOfStep => _wait.Kind == WaitKind.EndOfStep;

    /// <summary>Stopping one that has ended changes nothing.</summary>
    public void Stop()
    {
        if (!IsRunning)
        {
            return;
        }

        IsRunning = false;
        foreach (var steps in _steps)
        {
            steps.Dispose();
        }
    }

    internal void Advance(GameTime time)
    {
        if (!IsRunning || !IsRested(time))
        {
            return;
        }

        Resume(time);
    }

    /// <summary>Runs until the next wait.</summary>
    internal void Resume(GameTime time)
    {
        while (IsRunning)
        {
            var steps = _steps.Peek();
            if (!steps.MoveNext())
            {
                if (!IsRunning)
                {
                    return;
                }

                steps.Dispose();
                _steps.Pop();
                if (_steps.Count > 0)
                {
                    continue;
                }

                IsRunning = false;
                return;
            }

            _wait = steps.Current;
            if (_wait.Inner is { } inner)
            {
                _steps.Push(inner);
                continue;
            }

            _until = _wait.Kind == WaitKind.RealSeconds ? time.UnscaledElapsed + _wait.Duration : time.Elapsed + _wait.Duration;
            return;
        }
    }

    private bool IsRested(GameTime time)
    {
        // Half a step of tolerance: sums of floats must not make a wait of 0.1 s one step longer.
        const double Tolerance = GameTime.StepSeconds / 2;
        return _wait.Kind switch
        {
            WaitKind.Seconds => time.Elapsed + (Tolerance * time.Scale) >= _until,
            WaitKind.RealSeconds => time.UnscaledElapsed + Tolerance >= _until,
            WaitKind.Until => _wait.Condition!(),
            _ => true,
        };
    }
}
