using Client.Core;
using Scene.Animation;

namespace Client.Ui.Sound;

/// <summary>A view's sound that many views may want at once, of which only some are heard.</summary>
public sealed class GBSoundsController : BaseSelfInjectedSceneBehaviour<ISoundsAndVFXModuleInternal, ISoundsAndVFXModule>
{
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
            _module.ListPlayedSound(Clip);

            // Also when this view is gone by then: others want to be heard, too.
            TaskUtils.DelayedInvokation(playback.Sound.Seconds, () => _module.UnlistPlayedSound(Clip), World.Clock).Forget();
        }
    }
}
