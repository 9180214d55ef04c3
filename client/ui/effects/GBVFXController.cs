/*
 * Runs one pooled effect from Play until Return, with _isInUse marking the time between. Stop ends
 * it gently: it halts particles and trails and starts a countdown that leads to Return. Return
 * ends it at once and calls OnReturn. Events, the end of a move, and Update, once the particles
 * have died out, lead to one or the other.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Assets;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Ui.Effects;

/// <summary>An effect that is taken out of the pool, plays everything below its object, and goes back.</summary>
public sealed class GBVFXController : BaseSceneBehaviour<ISoundsAndVFXModuleInternal>, IPoolable
{
    [ViewPart("particles")]
    private readonly List<Effect> _particles = [];

    [ViewPart("trail")]
    private readonly List<Trail> _trails = [];

    [ViewPart("sound")]
    private readonly List<GBSound> _sounds = [];

    [ViewSetting]
    private readonly float _releaseDelay = 1f;

    [ViewSetting]
    private readonly float _moveSeconds = 0.5f;

    /// <summary>
    /// Set by Play and cleared by Return. While it is false, stop events and Update pass the effect
    /// by.
    /// </summary>
    private bool _isInUse;
    private Tween? _move;
    private (string? QuimboId, string? EffectId) _buff;

    public string ID { get; set; } = string.Empty;

    public int PoolSize => 5;

    public Action? OnReturn { get; set; }

    /// <summary>By which it can be stopped from anywhere.</summary>
    [ViewSetting("vfxReferenceKey")]
    public string? ReferenceKey { get; private set; }

    public void Play(PlaySoundVFXAtEvent e)
    {
        _isInUse = true;
        _buff = (e.QuimboId, e.EffectId);
        foreach (var particles in _particles)
        {
            particles.Colors = e.ColorData?.SequenceColors;
            particles.Play();
        }

        _trails.ForEach(trail => trail.IsEmitting = true);
        _sounds.ForEach(sound => sound.Play());
        if (e.ToTransform is { } goal)
        {
            // The start is fixed, but the goal's position is read anew at each step, so a moving
            // goal is still reached. At part 0.5 the effect is halfway between the start and where
            // the goal is then.
            var start = Transform.Position;
            _move = World.Tweens
                .Value(0f, 1f, _moveSeconds, part => Transform.Position = Vector3.Lerp(start, goal.Transform.Position, part))
                .For(this)
                .Then(Stop);
        }
    }

    /// <summary>Nothing new comes; what is there may end first.</summary>
    public void Stop()
    {
        _particles.ForEach(particles => particles.Stop());
        _trails.ForEach(trail => trail.IsEmitting = false);
        // Ends a countdown already running, so that a second Stop begins the delay again and does
        // not leave two of them.
        StopAllRoutines();
        StartRoutine(Release());
    }

    public void Return()
    {
        // Makes a repeated call harmless: OnReturn is invoked once for each Play, however many
        // ways of ending coincide.
        if (_isInUse)
        {
            _isInUse = false;
            // Otherwise the tween would go on moving an object that is already back, and call Stop
            // on it at the end.
            _move?.Kill();
            StopAllRoutines();
            OnReturn?.Invoke();
        }
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<StopSoundVFXEvent>(e => IfInUse(e.Name == ReferenceKey, Stop));
        SubscribeToEvent<StopVFXEvent>(e => IfInUse(_buff == (e.QuimboId, e.EffectId), Return));
        SubscribeToEvent<EndAllVFX>(_ => Return());
    }

    /// <summary>
    /// An effect with trails, or without particles, is not returned here and needs Stop, Return or
    /// an event. One with only particles may go back before _releaseDelay is over; Return then ends
    /// the countdown.
    /// </summary>
    protected override void Update()
    {
        // Nobody has to remember what ends by itself.
        if (_isInUse && _particles.Count > 0 && _trails.Count == 0 && _particles.TrueForAll(particles => !particles.IsPlaying))
        {
            Return();
        }
    }

    private void IfInUse(bool isMeant, Action action)
    {
        if (_isInUse && isMeant)
        {
            action();
        }
    }

    private IEnumerator<Wait> Release()
    {
        yield return Wait.Seconds(_releaseDelay);
        Return();
    }
}
