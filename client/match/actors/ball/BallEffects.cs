using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors.Ball;

/// <summary>What the ball draws behind it during a flight: particles, ribbons and sounds of this object and below.</summary>
public sealed class GBBallTrailVFX : Component
{
    private Effect[] _particleSystems = [];
    private Trail[] _trailRenderers = [];
    private GBSound[] _sounds = [];
    private bool _isPlaying;

    public void Play()
    {
        if (!_isPlaying)
        {
            _isPlaying = true;
            Array.ForEach(_particleSystems, particles => particles.Play());
            Array.ForEach(_trailRenderers, trail => trail.IsEmitting = true);
            Array.ForEach(_sounds, sound => sound.Play());
        }
    }

    /// <summary>Also ends what has begun by itself.</summary>
    public void Stop()
    {
        _isPlaying = false;
        Array.ForEach(_particleSystems, particles => particles.Stop());
        Array.ForEach(_trailRenderers, trail => trail.IsEmitting = false);
        Array.ForEach(_sounds, sound => sound.Stop());
    }

    protected override void Awake()
    {
        _particleSystems = [.. SceneObject.GetComponentsInChildren<Effect>()];
        _trailRenderers = [.. SceneObject.GetComponentsInChildren<Trail>()];
        _sounds = [.. SceneObject.GetComponentsInChildren<GBSound>()];
    }
}

/// <summary>What happens where a flight of the ball ends.</summary>
public sealed class GBBallVFXOnStop : Component
{
    [ViewSetting] private readonly string _onStopEvents = "Play";

    public void Play() => Operations.Call(SceneObject, _onStopEvents);
}
