using System.Numerics;
using Client.Core.Assets;
using Client.Match.Teams;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Ui.Sound;

/// <summary>The user's volumes, from 0 to 1, and effects that play once and are used again.</summary>
public interface ISoundsAndVFXModule
{
    /// <summary>An athlete's buff is over: what <see cref="PlayBuffVFX"/> started for it goes.</summary>
    void BuffEnded(string quimboId, string effectId);

    /// <summary>Shows an athlete's buff until it has ended.</summary>
    void PlayBuffVFX(string vfx, SceneObject atTransform, string quimboId, string effectId);

    /// <param name="vfx">The effect's view.</param>
    /// <param name="atPosition">In the world.</param>
    /// <param name="isInUI">In front of the interface, where the player sees that place.</param>
    /// <param name="localPositionOffset">Seen from there.</param>
    /// <param name="localRotationOffset">In degrees.</param>
    void PlayVFXAt(
        string vfx,
        Vector3 atPosition,
        bool isInUI = false,
        Vector3 localPositionOffset = default,
        Vector3 localRotationOffset = default);

    /// <param name="vfx">The effect's view.</param>
    /// <param name="atTransform">Where it starts.</param>
    /// <param name="attachToTransform">Whether it stays with that object.</param>
    /// <param name="isInUI">In front of the interface, where the player sees that object.</param>
    /// <param name="localPositionOffset">Seen from there.</param>
    /// <param name="localRotationOffset">In degrees, seen from there.</param>
    /// <param name="colorData">Gives the particles a team's colours.</param>
    void PlayVFXAt(
        string vfx,
        SceneObject atTransform,
        bool attachToTransform,
        bool isInUI = false,
        Vector3 localPositionOffset = default,
        Vector3 localRotationOffset = default,
        TeamColorData? colorData = null);

    /// <summary>The same for an effect that also wants to know of another object.</summary>
    void PlayVFXFromTo(
        string vfx,
        SceneObject atTransform,
        SceneObject toTransform,
        bool attachToTransform = false,
        bool isInUI = false,
        Vector3 localPositionOffset = default,
        Vector3 localRotationOffset = default);

    /// <summary>Ends all effects of that key.</summary>
    void StopVFX(string vfxReferenceKey);

    void EndAllVFX();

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

/// <summary>What places in views ask for.</summary>
public interface ISoundsAndVFXModuleInternal
{
    IAssetService AssetService { get; }

    Camera WorldCamera { get; }

    /// <summary>Makes some copies of an effect before it is needed.</summary>
    void SetupVFX(string vfx);

    /// <summary>Lets the interface's camera draw an effect.</summary>
    void AddVfxInUI(Canvas canvas);

    /// <summary>Hands an effect over to the place that waits for it.</summary>
    void PlayVFX(string vfx);

    /// <summary>Whether more than <paramref name="limit"/> of that sound are heard.</summary>
    bool IsSoundPlayedTooMuch(string soundKey, int limit);

    /// <summary>One more of that sound is heard.</summary>
    void ListPlayedSound(string soundKey);

    void UnlistPlayedSound(string soundKey);

    /// <summary>An effect of that key is seen.</summary>
    void ListVFX(string vfxKey);

    void UnlistVFX(string vfxKey);
}
