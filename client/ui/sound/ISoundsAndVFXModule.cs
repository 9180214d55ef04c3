namespace Client.Ui.Sound;

/// <summary>The user's volumes, from 0 to 1.</summary>
public interface ISoundsAndVFXModule
{
    void MuteSounds();

    void UnMuteSounds();

    void SetMusicVolume(float volume);

    void SetSFXVolume(float volume);

    float GetMusicVolume();

    float GetSFXVolume();

    /// <param name="volume">Never louder than the user's own.</param>
    /// <param name="fadeTime">How much of the way is gone each second; 0 is at once.</param>
    void SetTemporaryMusicVolume(float volume, float fadeTime);

    void ResetMusicVolume(float fadeTime);
}
