using Client.Core;
using Client.Ui.Sound.Effects;
using Scene.Animation;
using Scene.Audio;

namespace Client.Ui.Sound;

/// <summary>A view's sound that many views may want at once, of which only some are heard.</summary>
public sealed class GBSoundsController : BaseSelfInjectedSceneBehaviour<ISoundsAndVFXModuleInternal, ISoundsAndVFXModule>
{
    private Playback? _source;

    /// <summary>The name of a sound in the content.</summary>
    public string Clip { get; set; } = string.Empty;

    /// <summary>Once more than so many are heard, no other begins; 0 is no limit.</summary>
    public int SimultaniousPlayCap { get; set; }

    [Operation]
    public void Play()
    {
        if (InitGB()
            && Clip.Length > 0
            && (SimultaniousPlayCap == 0 || !_module.IsSoundPlayedTooMuch(Clip, SimultaniousPlayCap))
            && World.Audio.Play(Clip) is { } playback)
        {
            _source = playback;
            _module.ListPlayedSound(Clip);

            if (!playback.Loops)
            {
                // Also when this view is gone by then: others want to be heard, too.
                TaskUtils.DelayedInvokation(playback.Sound.Seconds, () => _module.UnlistPlayedSound(Clip), World.Clock).Forget();
            }
        }
    }

    protected override void ManagedAwake() => SubscribeToEvent<StopSoundVFXEvent>(e =>
    {
        if (e.Type == SoundVFXType.Sound && e.Name == Name)
        {
            _source?.Stop();
        }
    });
}
