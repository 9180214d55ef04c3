using Client.Core;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound;

/// <summary>A sound that stands in a view and is played by it.</summary>
public abstract class GBBaseSound : BaseSelfInjectedSceneBehaviour<ISoundPlayerModuleInternal, ISoundPlayerModule>
{
    protected BaseSoundDesign? _soundDesign;

    public BaseSoundDesign? SoundDesign
    {
        get => _soundDesign;
        set => _soundDesign = value;
    }

    protected ISoundPlayerModule Player => (ISoundPlayerModule)_genericModule;

    public abstract void Play();

    public abstract void Stop();

    protected void PlayNow()
    {
        InitGB();
        if (_soundDesign is { Type: SoundType.Music })
        {
            Player.PlayMusic(_soundDesign);
        }
        else
        {
            Player.Play(_soundDesign);
        }
    }

    protected void StopNow()
    {
        if (IsInitialized && _soundDesign is { Type: SoundType.Music })
        {
            Player.EndMusic(_soundDesign);
        }
        else if (IsInitialized)
        {
            Player.Stop(_soundDesign);
        }
    }
}

/// <summary>A sound with a delay and a chance.</summary>
public sealed class GBSound : GBBaseSound
{
    [ViewSetting]
    private readonly float _chanceToPlay = 1f;

    [ViewSetting]
    private readonly float _delay;

    /// <summary>The name of a sound in the content.</summary>
    public string Clip
    {
        get => _soundDesign?.Clip ?? string.Empty;
        set => _soundDesign = new SoundDesign { Clip = value };
    }

    [Operation]
    public override void Play()
    {
        if (_soundDesign == null || (_chanceToPlay < 1f && Random.Shared.NextSingle() > _chanceToPlay))
        {
            return;
        }

        if (_delay == 0f)
        {
            PlayNow();
        }
        else
        {
            StartRoutine(PlayLater());
        }
    }

    /// <summary>Lets an animation play any sound of the content.</summary>
    [Operation]
    public void PlaySound(string clip)
    {
        InitGB();
        Player.Play(new SimpleEffectDesign { Clip = clip });
    }

    [Operation]
    public override void Stop()
    {
        if (_soundDesign != null)
        {
            StopNow();
            StopAllRoutines();
        }
    }

    private IEnumerator<Wait> PlayLater()
    {
        yield return Wait.Seconds(_delay);
        PlayNow();
    }
}
