using Client.Core;
using Client.Core.Assets;
using Client.Match.Teams;
using Client.Ui.Sound;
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

    private bool _isInUse;

    public string ID { get; set; } = string.Empty;

    public int PoolSize => 5;

    public Action? OnReturn { get; set; }

    /// <summary>By which it can be stopped from anywhere.</summary>
    [ViewSetting("vfxReferenceKey")]
    public string? ReferenceKey { get; private set; }

    public void Play(TeamColorData? colors)
    {
        _isInUse = true;
        foreach (var particles in _particles)
        {
            particles.Colors = colors?.SequenceColors;
            particles.Play();
        }

        _trails.ForEach(trail => trail.IsEmitting = true);
        _sounds.ForEach(sound => sound.Play());
    }

    /// <summary>Nothing new comes; what is there may end first.</summary>
    public void Stop()
    {
        _particles.ForEach(particles => particles.Stop());
        _trails.ForEach(trail => trail.IsEmitting = false);
        StartRoutine(Release());
    }

    public void Return()
    {
        if (_isInUse)
        {
            _isInUse = false;
            StopAllRoutines();
            OnReturn?.Invoke();
        }
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<StopVFXEvent>(e => IfInUse(e.VFXId == ReferenceKey, Stop));
        SubscribeToEvent<EndAllVFX>(_ => Return());
    }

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
