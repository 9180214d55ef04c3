using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors.Ball;

/// <summary>What the ball draws behind it during a flight: particles, ribbons and sounds of this object and below.</summary>
public sealed class GBBallTrailVFX : Component
{
    private bool _isPlaying;

    public void Play()
    {
        if (!_isPlaying)
        {
            _isPlaying = true;
            Switch(isOn: true);
        }
    }

    /// <summary>Also ends what has begun by itself.</summary>
    public void Stop()
    {
        _isPlaying = false;
        Switch(isOn: false);
    }

    private void Switch(bool isOn)
    {
        foreach (var effect in SceneObject.GetComponentsInChildren<Effect>())
        {
            if (isOn)
            {
                effect.Play();
            }
            else
            {
                effect.Stop();
            }
        }

        foreach (var trail in SceneObject.GetComponentsInChildren<Trail>())
        {
            trail.IsEmitting = isOn;
        }

        foreach (var sound in SceneObject.GetComponentsInChildren<GBSound>())
        {
            if (isOn)
            {
                sound.Play();
            }
            else
            {
                sound.Stop();
            }
        }
    }
}

/// <summary>Calls an operation where a flight of the ball ends.</summary>
public sealed class GBBallVFXOnStop : Component
{
    [ViewSetting]
    private readonly string _operation = "Play";

    [ViewSetting]
    private readonly string _value = string.Empty;

    public void Play() => Operations.Find(SceneObject, _operation)?.Invoke(_value);
}
