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

    /// <summary>An exception has ended it.</summary>
    public bool HasFailed { get; internal set; }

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

    /// <summary>Runs until the next wait, unless the last one is not over.</summary>
    internal void Advance(GameTime time)
    {
        if (!IsRested(time))
        {
            return;
        }

        while (IsRunning)
        {
            var steps = _steps.Peek();
            if (steps.MoveNext())
            {
                _wait = steps.Current;
                if (_wait.Inner is not { } inner)
                {
                    _until = _wait.Duration + (_wait.Kind == WaitKind.RealSeconds ? time.UnscaledElapsed : time.Elapsed);
                    return;
                }

                _steps.Push(inner);
            }
            else if (IsRunning)
            {
                steps.Dispose();
                _steps.Pop();
                IsRunning = _steps.Count > 0;
            }
        }
    }

    private bool IsRested(GameTime time) => _wait.Kind switch
    {
        WaitKind.Seconds => time.Elapsed + (GameTime.Tolerance * time.Scale) >= _until,
        WaitKind.RealSeconds => time.UnscaledElapsed + GameTime.Tolerance >= _until,
        WaitKind.Until => _wait.Condition!(),
        _ => true,
    };
}
