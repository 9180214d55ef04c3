namespace Scene.Animation;

/// <summary>A value on its way. Each setting returns the tween, so that one sentence describes it.</summary>
public sealed class Tween
{
    private readonly Action<float> _apply;
    private readonly float _seconds;
    private Func<float, float> _ease = time => Ease.Out.At(time);
    private float _delay;
    private float _elapsed;
    private int _loops = 1;
    private bool _returns;
    private Action? _completed;

    internal Tween(object? target, float seconds, Action<float> apply)
    {
        Target = target;
        _seconds = Math.Max(seconds, 0f);
        _apply = apply;
    }

    public object? Target { get; private set; }

    public bool IsRunning { get; private set; } = true;

    internal bool IsRealTime { get; private set; }

    internal float Length => _delay + (_seconds * _loops);

    public Tween With(Ease ease)
    {
        _ease = time => ease.At(time);
        return this;
    }

    public Tween With(Curve curve)
    {
        _ease = curve.Evaluate;
        return this;
    }

    public Tween After(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <param name="times">How often, or -1 for ever.</param>
    /// <param name="returns">Whether every second time runs backwards.</param>
    public Tween Loop(int times = -1, bool returns = false)
    {
        _loops = times < 0 ? int.MaxValue : Math.Max(times, 1);
        _returns = returns;
        return this;
    }

    /// <summary>Counts real seconds, also while the game is slow or stands still.</summary>
    public Tween InRealTime()
    {
        IsRealTime = true;
        return this;
    }

    /// <summary>Ends with this object: a tween whose target was destroyed stops without a word.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    public Tween Then(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>Stops where it is.</summary>
    public void Kill() => IsRunning = false;

    /// <summary>Jumps to the end and says that it is complete.</summary>
    public void Complete()
    {
        if (IsRunning)
        {
            _loops = _loops == int.MaxValue ? 1 : _loops;
            Advance(float.MaxValue);
        }
    }

    public Task Completion()
    {
        if (!IsRunning)
        {
            return Task.CompletedTask;
        }

        var source = new TaskCompletionSource();
        _completed += () => source.TrySetResult();
        return source.Task;
    }

    internal void Advance(float seconds)
    {
        _elapsed += seconds;
        var time = _elapsed - _delay;
        if (time < 0f)
        {
            return;
        }

        var passes = _seconds > 0f ? time / _seconds : float.MaxValue;

        // Half a step of tolerance, so that sums of floats do not add a step.
        var isDone = _loops != int.MaxValue && (_seconds <= 0f || time + (Time.GameTime.StepSeconds / 2f) >= _seconds * _loops);
        var pass = isDone ? _loops - 1 : (int)Math.Min(passes, int.MaxValue - 1);
        var place = isDone ? 1f : passes - pass;
        _apply(_ease(_returns && pass % 2 == 1 ? 1f - place : place));
        if (isDone && IsRunning)
        {
            IsRunning = false;
            _completed?.Invoke();
        }
    }
}
