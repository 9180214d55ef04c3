using Scene.Time;

namespace Scene.Animation;

/// <summary>Tweens and calls one after another, or at given times.</summary>
public sealed class TweenSequence
{
    private readonly TweenRunner _runner;
    private readonly List<Tween> _parts = [];
    private float _end;

    internal TweenSequence(TweenRunner runner) => _runner = runner;

    public TweenSequence Append(Tween tween) => Insert(_end, tween);

    public TweenSequence Insert(float at, Tween tween)
    {
        tween.After(at);
        _parts.Add(tween);
        _end = Math.Max(_end, tween.Length);
        return this;
    }

    public TweenSequence Wait(float seconds)
    {
        _end += seconds;
        return this;
    }

    public TweenSequence Call(Action action) => CallAt(_end, action);

    public TweenSequence CallAt(float at, Action action)
    {
        _parts.Add(_runner.Delay(at, action));
        _end = Math.Max(_end, at);
        return this;
    }

    /// <inheritdoc cref="Tween.For"/>
    public TweenSequence For(object target)
    {
        _parts.ForEach(part => part.For(target));
        return this;
    }

    /// <inheritdoc cref="Tween.StartNow"/>
    public TweenSequence StartNow(GameTime time)
    {
        _parts.ForEach(part => part.StartNow(time));
        return this;
    }

    public TweenSequence InRealTime()
    {
        _parts.ForEach(part => part.InRealTime());
        return this;
    }

    public void Kill() => _parts.ForEach(part => part.Kill());
}
