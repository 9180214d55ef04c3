using Client.Core;
using Scene;
using Scene.Animation;
using Scene.Audio;

namespace Client.Ui.Sound;

/// <summary>Sets the two volumes of the mixer that every sound goes through.</summary>
public sealed class GBSoundsMixerController : BaseSceneBehaviour<ISoundsAndVFXModuleInternal>
{
    private const string MusicVolume = "MusicVolume";
    private const string SFXVolume = "SFXVolume";

    private AudioMixer _audioMixer = null!;
    private Tween? _fade;

    protected override void ManagedAwake()
    {
        _audioMixer = World.Audio.Mixer = CreateMixer();
        SubscribeToEvent<SetSFXVolumeEvent>(e => _audioMixer.SetFloat(SFXVolume, AudioPlayer.ToDecibels(e.SFXVolume)));
        SubscribeToEvent<SetMusicVolumeEvent>(SetMusic);
    }

    /// <summary>Without its file the game is silent: who has turned the sound off must not hear it at full volume.</summary>
    private AudioMixer CreateMixer()
    {
        try
        {
            return new AudioMixer(World.Views.Assets.Need<MixerDefinition>(SoundsAndVFXData.MixerResourcepath));
        }
        catch (ContentException failure)
        {
            World.Failures.Report(SoundsAndVFXData.MixerResourcepath, failure);
            return new AudioMixer(new MixerDefinition([])) { Volume = AudioPlayer.Silence };
        }
    }

    private void SetMusic(SetMusicVolumeEvent e)
    {
        _fade?.Kill();
        if (e.FadeSpeed == 0f)
        {
            SetMusic(e.MusicVolume);
            return;
        }

        // Even for the ear's amplitude, not for decibels.
        var start = AudioPlayer.FromDecibels(_audioMixer.GetFloat(MusicVolume));
        _fade = World.Tweens.Value(start, e.MusicVolume, 1f / e.FadeSpeed, SetMusic).With(Ease.Linear);
    }

    private void SetMusic(float volume) => _audioMixer.SetFloat(MusicVolume, AudioPlayer.ToDecibels(volume));
}
