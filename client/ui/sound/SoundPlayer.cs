/*
 * Wraps one running playback and moves its volume with at most one current fade. The flags tell
 * the direction last asked for and stay set after the fade is over, so asking again for the same
 * direction does nothing.
 */
using Scene;
using Scene.Animation;
using Scene.Audio;

namespace Client.Ui.Sound;

/// <summary>One sound that is being played, with its fades.</summary>
public sealed class SoundPlayer
{
    private readonly World _world;
    private readonly Playback _playback;
    private Tween? _fade;
    private float _volume;

    internal SoundPlayer(World world, IDesignSound design, Playback playback)
    {
        (_world, Design, _playback) = (world, design, playback);
        playback.Pitch = design.Pitch;
        // A sound that fades in must be at 0 first, because FadeTo starts from the current volume.
        SetVolume(design.FadeIn > 0f ? 0f : design.Volume);
        if (design.FadeIn > 0f)
        {
            FadeIn();
        }
    }

    public IDesignSound Design { get; }

    public bool IsFadingIn { get; private set; }

    public bool IsFadingOut { get; private set; }

    public bool IsPlaying => _playback.IsPlaying;

    public void FadeIn()
    {
        if (!IsFadingIn)
        {
            (IsFadingIn, IsFadingOut) = (true, false);
            FadeTo(Design.Volume, Design.FadeIn);
        }
    }

    public void FadeOut()
    {
        if (!IsFadingOut)
        {
            (IsFadingIn, IsFadingOut) = (false, true);
            FadeTo(0f, Design.FadeOut);
        }
    }

    /// <summary>Fades out and ends there.</summary>
    public void StopWhenFadedOut()
    {
        FadeOut();
        // There is a fade here in either case: FadeOut has just made one, or had made one when it
        // set IsFadingOut earlier.
        if (_fade!.IsRunning)
        {
            _fade.Then(Stop);
        }
        else
        {
            // Already silent, under another track.
            Stop();
        }
    }

    public void Stop() => _playback.Stop();

    public void SetPitch(float pitch) => _playback.Pitch = pitch;

    private void FadeTo(float volume, float seconds)
    {
        // The old fade would go on writing the volume against the new one. A fade-in turned round
        // at 0.3 goes from 0.3 down to 0, without a jump.
        _fade?.Kill();
        _fade = _world.Tweens.Value(_volume, volume, seconds, SetVolume).InRealTime();
    }

    private void SetVolume(float volume)
    {
        _volume = volume;
        _playback.Volume = AudioPlayer.ToDecibels(volume);
    }
}
