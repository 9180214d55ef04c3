namespace Client.Ui.Sound;

public sealed record PlaySoundEvent(IDesignSound SoundDesign);

public sealed record StopSoundEvent(IDesignSound SoundDesign);

public sealed record GetPlayerEvent(IDesignSound SoundDesign)
{
    /// <summary>The answer.</summary>
    public SoundPlayer? Player { get; set; }
}

public sealed record PlayMusicEvent(IDesignSound SoundDesign);

public sealed record EndMusicEvent(IDesignSound SoundDesign);

/// <param name="MusicVolume">From 0 to 1.</param>
/// <param name="FadeSpeed">How much of the way is gone each second; 0 is at once.</param>
public sealed record SetMusicVolumeEvent(float MusicVolume, float FadeSpeed);

/// <param name="SFXVolume">From 0 to 1.</param>
public sealed record SetSFXVolumeEvent(float SFXVolume);
