using Scene.Time;

namespace Scene.Animation;

/// <summary>A value on its way. Each setting returns the tween, so that one sentence describes it.</summary>
public sealed class Tween
{
    private readonly Action<float> _apply;
    private readonly float _seconds;
    private Func<float, float> _ease = time => Ease.Out.At(time);
    private float _delay;
    private float _elapsed;
    private Action? _completed;
    private bool _isRealTime;

    internal Tween(object? target, float seconds, Action<float> apply)
    {
        Target = target;
        _seconds = Math.Max(seconds, 0f);
        _apply = apply;
    }

    public object? Target { get; private set; }

    public bool IsRunning { get; private set; } = true;

    internal float Length => _delay + _seconds;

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

    /// <summary>Counts real seconds, also while the game is slow or stands still.</summary>
    public Tween InRealTime()
    {
        _isRealTime = true;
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

    /// <summary>Takes its first step at once. Otherwise, what is started late in a step begins to move with the next one.</summary>
    public Tween StartNow(GameTime time)
    {
        Advance(time);
        return this;
    }

    /// <summary>Stops where it is.</summary>
    public void Kill() => IsRunning = false;

    /// <summary>Jumps to the end and says that it is complete.</summary>
    public void Complete()
    {
        if (IsRunning)
        {
            Advance(float.MaxValue);
        }
    }

    internal void Advance(GameTime time) => Advance(_isRealTime ? time.UnscaledDeltaTime : time.DeltaTime);

    internal void Advance(float seconds)
    {
        _elapsed += seconds;
        var time = _elapsed - _delay;
        if (time < -GameTime.Tolerance)
        {
            return;
        }

        var isDone = time + GameTime.Tolerance >= _seconds;
        _apply(_ease(isDone ? 1f : Math.Max(time, 0f) / _seconds));
        if (isDone && IsRunning)
        {
            IsRunning = false;
            _completed?.Invoke();
        }
    }
}
