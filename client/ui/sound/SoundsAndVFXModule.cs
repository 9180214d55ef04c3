/*
 * Stores the user's volumes and passes volumes and effect requests on as broadcast events, without
 * touching audio or views itself. The stored volumes change only through the two setters and
 * OnInit; muting and temporary music volumes are merely broadcast, which is why the stored values
 * can bring the sound back. It also keeps the lists of running buffs, counted sounds and visible
 * effects that the effect components report to or rely on.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Assets;
using Client.Core.Tools;
using Client.Match.Presentation.Cameras;
using Client.Match.Teams;
using Client.Ui.Sound.Effects;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Ui.Sound;

/// <summary>Keeps the user's volumes and applies them to everything that is heard. Hands out effects.</summary>
[RegisteredAs<ISoundsAndVFXModule>]
public sealed class SoundsAndVFXModule(BaseClient client)
    : BaseModule<SoundsAndVFXData>(client), ISoundsAndVFXModule, ISoundsAndVFXModuleInternal
{
    [Neighbour] private readonly IUICameraModule _cameras = null!;

    public IAssetService AssetService => _assetService;

    public Camera WorldCamera => _cameras.Camera;

    public override void OnInit()
    {
        // The mixer controller is created before UnMuteSounds broadcasts the loaded volumes, so
        // that it exists by then.
        _client.SceneObject.CreateChild(SoundsAndVFXData.MixerControlName).AddComponent<GBSoundsMixerController>().Initialize(this);
        // Without a saved value the default of 0.7 is used.
        _moduleData.MusicVolume = _client.Preferences.GetFloat(SoundsAndVFXData.MusicVolumeKey, _moduleData.DefaultMusicVolume);
        _moduleData.SFXVolume = _client.Preferences.GetFloat(SoundsAndVFXData.SFXVolumeKey, _moduleData.DefaulSFXVolume);
        UnMuteSounds();
    }

    public void AddVfxInUI(Canvas canvas) => _cameras.SetOnUICamera(canvas);

    public void SetupVFX(string vfx) => Broadcaster.Broadcast(new SetupSoundVFXEvent(SoundVFXType.VFX, vfx));

    /// <summary>
    /// The effect is not returned here: GBSoundsAndVFXModule takes one from the pool and offers it
    /// in a TransferVFXEvent.
    /// </summary>
    public void PlayVFX(string vfx) => Broadcaster.Broadcast(new PlaySoundVFXEvent(SoundVFXType.VFX, vfx));

    /// <summary>
    /// The limit itself is still allowed: with a limit of 3, a count of 3 gives false and 4 gives
    /// true. A sound never listed counts as 0.
    /// </summary>
    public bool IsSoundPlayedTooMuch(string soundKey, int limit) => _moduleData.SoundsInPlay.GetValueOrDefault(soundKey) > limit;

    public void ListPlayedSound(string soundKey) =>
        _moduleData.SoundsInPlay[soundKey] = _moduleData.SoundsInPlay.GetValueOrDefault(soundKey) + 1;

    /// <summary>
    /// The count stops at 0, so one removal too many does not make room for an extra sound later.
    /// </summary>
    public void UnlistPlayedSound(string soundKey) =>
        _moduleData.SoundsInPlay[soundKey] = Math.Max(_moduleData.SoundsInPlay.GetValueOrDefault(soundKey) - 1, 0);

    public void ListVFX(string vfxKey) => _moduleData.VFXInplay.AddUnique(vfxKey);

    public void UnlistVFX(string vfxKey) => _moduleData.VFXInplay.Remove(vfxKey);

    public void BuffEnded(string quimboId, string effectId)
    {
        // FindAll gives a list of its own, so removing from BuffEffects inside the loop does not
        // disturb it. If the same buff was shown with several effects, each gets its own stop
        // event.
        foreach (var buff in _moduleData.BuffEffects.FindAll(buff => (buff.QuimboId, buff.EffectId) == (quimboId, effectId)))
        {
            _moduleData.BuffEffects.Remove(buff);
            Broadcaster.Broadcast(new StopVFXEvent(buff.VFXId, quimboId, effectId));
        }
    }

    public void PlayBuffVFX(string vfx, SceneObject atTransform, string quimboId, string effectId)
    {
        // BuffEnded is told only the athlete and the effect id; this entry supplies the view's
        // name, which the stop event must also carry to match.
        _moduleData.BuffEffects.Add((quimboId, effectId, vfx));
        Broadcaster.Broadcast(new PlaySoundVFXAtEvent(vfx)
        {
            AtTransform = atTransform,
            AttachToTransform = true,
            QuimboId = quimboId,
            EffectId = effectId,
        });
    }

    public void PlayVFXAt(
        string vfx,
        Vector3 atPosition,
        bool isInUI = false,
        Vector3 localPositionOffset = default,
        Vector3 localRotationOffset = default) =>
        Broadcaster.Broadcast(new PlaySoundVFXAtEvent(vfx)
        {
            AtPosition = atPosition,
            IsInUI = isInUI,
            PositionOffset = localPositionOffset,
            RotationOffset = localRotationOffset,
        });

    /// <summary>
    /// The shared request is built by PlayAt, and the copy made by "with" adds the one value that
    /// differs.
    /// </summary>
    public void PlayVFXAt(
        string vfx,
        SceneObject atTransform,
        bool attachToTransform,
        bool isInUI = false,
        Vector3 localPositionOffset = default,
        Vector3 localRotationOffset = default,
        TeamColorData? colorData = null) => Broadcaster.Broadcast(
            PlayAt(vfx, atTransform, attachToTransform, isInUI, localPositionOffset, localRotationOffset) with { ColorData = colorData });

    public void PlayVFXFromTo(
        string vfx,
        SceneObject atTransform,
        SceneObject toTransform,
        bool attachToTransform = false,
        bool isInUI = false,
        Vector3 localPositionOffset = default,
        Vector3 localRotationOffset = default) => Broadcaster.Broadcast(
            PlayAt(vfx, atTransform, attachToTransform, isInUI, localPositionOffset, localRotationOffset) with { ToTransform = toTransform });

    /// <summary>
    /// The key is compared with the reference key set in the effect's view, not with the view name
    /// used to play it.
    /// </summary>
    public void StopVFX(string vfxReferenceKey) => Broadcaster.Broadcast(new StopSoundVFXEvent(SoundVFXType.VFX, vfxReferenceKey));

    public void EndAllVFX() => Broadcaster.Broadcast(new EndAllVFX());

    public float GetMusicVolume() => _moduleData.MusicVolume;

    public float GetSFXVolume() => _moduleData.SFXVolume;

    public void SetMusicVolume(float volume)
    {
        // The floor is applied before storing, so a volume of 0 is kept, broadcast and saved as
        // 0.0001.
        _moduleData.MusicVolume = Audible(volume);
        ApplyMusic(_moduleData.MusicVolume, fadeSpeed: 0f);
        Save(SoundsAndVFXData.MusicVolumeKey, _moduleData.MusicVolume);
    }

    public void SetSFXVolume(float volume)
    {
        _moduleData.SFXVolume = Audible(volume);
        ApplyEffects(_moduleData.SFXVolume);
        Save(SoundsAndVFXData.SFXVolumeKey, _moduleData.SFXVolume);
    }

    public void MuteSounds()
    {
        // The stored volumes are left alone, so GetMusicVolume and GetSFXVolume still give the
        // user's values while muted.
        ApplyEffects(SoundsAndVFXData.MinimumVolumeNumber);
        ApplyMusic(SoundsAndVFXData.MinimumVolumeNumber, fadeSpeed: 0f);
    }

    public void UnMuteSounds()
    {
        ApplyEffects(_moduleData.SFXVolume);
        ApplyMusic(_moduleData.MusicVolume, fadeSpeed: 0f);
    }

    /// <summary>
    /// With a user volume of 0.7, asking for 0.9 gives 0.7 and asking for 0.2 gives 0.2. Nothing is
    /// stored, so ResetMusicVolume can return to 0.7. The second argument travels on as a speed: a
    /// larger number is a quicker change, and 0 is immediate.
    /// </summary>
    public void SetTemporaryMusicVolume(float volume, float fadeTime) =>
        ApplyMusic(Math.Min(Audible(volume), _moduleData.MusicVolume), fadeTime);

    public void ResetMusicVolume(float fadeTime) => ApplyMusic(_moduleData.MusicVolume, fadeTime);

    protected override Task OnGameLoadedAndInitialised()
    {
        // The component that answers effect requests is created only here, so requests broadcast
        // before the game has loaded do not reach it.
        _client.SceneObject.CreateChild(SoundsAndVFXData.RootAssetName).AddComponent<GBSoundsAndVFXModule>().Initialize(this);
        return Task.CompletedTask;
    }

    private static PlaySoundVFXAtEvent PlayAt(
        string vfx, SceneObject place, bool attachToTransform, bool isInUI, Vector3 positionOffset, Vector3 rotationOffset) => new(vfx)
        {
            AtTransform = place,
            AttachToTransform = attachToTransform,
            IsInUI = isInUI,
            PositionOffset = positionOffset,
            RotationOffset = rotationOffset,
        };

    private static float Audible(float volume) => Math.Max(volume, SoundsAndVFXData.MinimumVolumeNumber);

    private void Save(string key, float volume)
    {
        _client.Preferences.SetFloat(key, volume);
        _client.Preferences.Save();
    }

    private void ApplyEffects(float volume) => Broadcaster.Broadcast(new SetSFXVolumeEvent(volume));

    private void ApplyMusic(float volume, float fadeSpeed) => Broadcaster.Broadcast(new SetMusicVolumeEvent(volume, fadeSpeed));
}
