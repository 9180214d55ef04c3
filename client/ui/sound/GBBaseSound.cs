using Client.Core;
using Scene.Animation;
using Scene.Objects;

namespace Client.Ui.Sound;

/// <summary>A sound that stands in a view. Code plays it, an animation, or a <see cref="SoundActivator"/> beside it.</summary>
public abstract class GBBaseSound : BaseSelfInjectedSceneBehaviour<ISoundPlayerModuleInternal, ISoundPlayerModule>
{
    private BaseSoundDesign? _soundDesign;

    /// <summary>None without a game.</summary>
    private ISoundPlayerModule? Player => (ISoundPlayerModule?)_genericModule;

    [Operation]
    public abstract void Play();

    [Operation]
    public void Stop()
    {
        StopAllRoutines();

        // Also at the end of its view, which belongs to no module any more.
        if (_soundDesign?.Type == SoundType.Music)
        {
            Player?.EndMusic(_soundDesign);
        }
        else
        {
            Player?.Stop(_soundDesign);
        }
    }

    /// <param name="soundDesign">What is stopped later on.</param>
    /// <param name="delay">In seconds.</param>
    protected void Play(BaseSoundDesign soundDesign, float delay = 0f)
    {
        _soundDesign = soundDesign;
        if (delay < 0.001f)
        {
            PlayNow();
        }
        else
        {
            StartRoutine(PlayLater());
        }

        IEnumerator<Wait> PlayLater()
        {
            yield return Wait.Seconds(delay);
            PlayNow();
        }

        void PlayNow()
        {
            InitGB();
            if (soundDesign.Type == SoundType.Music)
            {
                Player?.PlayMusic(soundDesign);
            }
            else
            {
                Player?.Play(soundDesign);
            }
        }
    }
}
