using System.Numerics;
using System.Runtime.CompilerServices;
using Scene.Objects;

namespace Scene.Animation;

/// <summary>Starts tweens and moves them on with the routines.</summary>
public sealed class TweenRunner
{
    private readonly List<Tween> _tweens = [];
    private readonly ConditionalWeakTable<SceneObject, Tween> _punches = [];
    private readonly World _world;

    internal TweenRunner(World world) => _world = world;

    public Tween Value(float from, float to, float seconds, Action<float> set) => Add(null, seconds, t => set(from + ((to - from) * t)));

    /// <summary>From wherever the value is when the tween begins: in a sequence, that is later.</summary>
    public Tween Value(Func<float> get, float to, float seconds, Action<float> set)
    {
        float? from = null;
        return Add(null, seconds, t =>
        {
            from ??= get();
            set(from.Value + ((to - from.Value) * t));
        });
    }

    public Tween Move(SceneObject target, Vector3 to, float seconds)
    {
        // Where it starts is read when it starts: in a sequence, that is later.
        Vector3? from = null;
        return Add(target, seconds, t =>
            target.Transform.LocalPosition = Between(from ??= target.Transform.LocalPosition, to, t));
    }

    public Tween Rotate(SceneObject target, Quaternion to, float seconds)
    {
        Quaternion? from = null;
        return Add(target, seconds, t =>
            target.Transform.LocalRotation = Quaternion.Slerp(from ??= target.Transform.LocalRotation, to, t));
    }

    /// <summary>Swells and swings back to where it was.</summary>
    /// <param name="target">What is punched.</param>
    /// <param name="strength">How much is added at the first swing.</param>
    /// <param name="seconds">Until it is at rest again.</param>
    /// <param name="swings">How often it swings.</param>
    /// <param name="elasticity">How far it also shrinks, compared with how far it swells.</param>
    public Tween PunchScale(SceneObject target, float strength, float seconds, int swings = 3, float elasticity = 1f)
    {
        // One that still swings comes to rest first: its size of the moment would stay for ever.
        if (_punches.TryGetValue(target, out var running))
        {
            running.Complete();
        }

        Vector3? rest = null;
        var punch = Add(target, seconds, t =>
            {
                rest ??= target.Transform.LocalScale;
                var swing = MathF.Sin(t * MathF.PI * swings);
                target.Transform.LocalScale = rest.Value * (1f + (strength * (1f - t) * (swing < 0f ? swing * elasticity : swing)));
            })
            .With(Ease.Linear);
        _punches.AddOrUpdate(target, punch);
        return punch;
    }

    public Tween Delay(float seconds, Action action) => Add(null, seconds, _ => { }).Then(action);

    public TweenSequence Sequence() => new(this);

    public void Kill(object target)
    {
        foreach (var tween in _tweens)
        {
            if (ReferenceEquals(tween.Target, target))
            {
                tween.Kill();
            }
        }
    }

    internal Tween Add(object? target, float seconds, Action<float> apply)
    {
        var tween = new Tween(target, seconds, apply);
        _tweens.Add(tween);
        return tween;
    }

    // Not clamped to the ends: an ease may go a little too far.
    private static Vector3 Between(Vector3 from, Vector3 to, float time) => from + ((to - from) * time);

    internal void Advance()
    {
        // By index and count: what a tween starts when it ends begins with the next step.
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (tween.Target is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true })
            {
                tween.Kill();
            }

            if (!tween.IsRunning)
            {
                continue;
            }

            try
            {
                tween.Advance(_world.Time);
            }
            catch (Exception failure)
            {
                tween.Kill();
                _world.Failures.Report($"tween of {tween.Target ?? "nobody"}", failure);
            }
        }

        _tweens.RemoveAll(tween => !tween.IsRunning);
    }
}
