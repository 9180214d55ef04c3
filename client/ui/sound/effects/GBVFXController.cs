using System.Numerics;
using Client.Core;
using Client.Core.Assets;
using Client.Match.Teams;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>An effect that is taken out of the pool, plays everything below its object, and goes back.</summary>
public class GBVFXController : BaseSceneBehaviour<ISoundsAndVFXModuleInternal>, IPoolable
{
    [ViewPart("particles")] private readonly List<Effect> _particles = [];
    [ViewPart("trail")] private readonly List<Trail> _trails = [];
    [ViewPart("sound")] private readonly List<GBSound> _sounds = [];
    [ViewSetting] private readonly float _releaseDelay = 1f;

    /// <summary>By which it can be stopped from anywhere.</summary>
    [ViewSetting] private readonly string? _vfxReferenceKey;

    /// <summary>For an effect that only plays when it is told to, not whenever its place is shown again.</summary>
    [ViewSetting] private readonly bool _dontPlayOnEnable;

    private TeamColorData? _colors;

    public string ID { get; set; } = string.Empty;

    public int PoolSize => 5;

    public Action? OnReturn { get; set; }

    public virtual void Play(PlaySoundVFXAtEvent e)
    {
        _colors = e.ColorData;
        if (_vfxReferenceKey is not null)
        {
            _module.ListVFX(_vfxReferenceKey);
        }

        Settle(e);
        StartEffects();
    }

    /// <summary>Nothing new comes; what is there may end first.</summary>
    public void Stop()
    {
        _particles.ForEach(particles => particles.Stop());
        _trails.ForEach(trail => trail.IsEmitting = false);
        StopAllRoutines();
        if (_releaseDelay > 0f && SceneObject.IsActiveInHierarchy)
        {
            StartRoutine(Release());
        }
        else
        {
            // There is nothing to wait for, or it is hidden along with its place.
            Return();
        }
    }

    /// <summary>For a view that ends by itself: it knows which of its particles are the last.</summary>
    [Operation]
    public void Return()
    {
        if (IsInitialized)
        {
            if (_vfxReferenceKey is not null)
            {
                _module.UnlistVFX(_vfxReferenceKey);
            }

            StopAllRoutines();
            Unbind();
            OnReturn?.Invoke();
        }
    }

    protected override void OnEnable()
    {
        if (IsInitialized && !_dontPlayOnEnable)
        {
            StartEffects();
        }
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<StopSoundVFXEvent>(e =>
        {
            if (e.Type == SoundVFXType.VFX && e.Name == _vfxReferenceKey)
            {
                Stop();
            }
        });
        SubscribeToEvent<EndAllVFX>(_ => Return());
    }

    /// <summary>Puts it where it is to begin. Only what goes with its place can stand beside it.</summary>
    protected virtual void Settle(PlaySoundVFXAtEvent e)
    {
        var place = e.AtTransform is { IsDestroyed: false } alive ? alive : null;
        SceneObject.SetParent(place, keepWorldPose: false);
        var isAttached = place is not null && e.AttachToTransform;
        Transform.LocalPosition = isAttached ? e.PositionOffset : place is null ? e.AtPosition : Vector3.Zero;
        Transform.LocalRotation = Turn.Euler(isAttached ? e.RotationOffset : Vector3.Zero);
        if (!isAttached)
        {
            SceneObject.SetParent(null);
        }

        Transform.LocalScale = Vector3.One;

        // Whoever does not see its place does not see the effect there either.
        SceneObject.SetLayer(isAttached ? place!.Layer : Layers.Default);
    }

    private static void SetColor(Effect particles, TeamColorData? data)
    {
        (particles.Colors, particles.ColorOverLifetime) = (null, null);
        if (data is not null)
        {
            particles.SceneObject.GetComponent<TeamColorFitter>()?.SetColor(particles, data);
            particles.SceneObject.GetComponent<TeamGradientFitter>()?.SetGradient(particles, data);
        }
    }

    private void StartEffects()
    {
        foreach (var particles in _particles)
        {
            SetColor(particles, _colors);
            particles.Play();
        }

        _trails.ForEach(trail => trail.IsEmitting = true);
        _sounds.ForEach(sound => sound.Play());
    }

    private IEnumerator<Wait> Release()
    {
        yield return Wait.Seconds(_releaseDelay);
        Return();
    }
}
