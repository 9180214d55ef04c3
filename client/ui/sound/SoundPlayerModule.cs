/*
 * Turns each call into an event and broadcasts it, so the module itself holds no players. OnInit
 * creates the scene component and hands it this module. All requests pass through Send, which
 * drops a missing design or one without a clip before anything is broadcast.
 */
using Client.Core;
using Client.Core.Tools;

namespace Client.Ui.Sound;

/// <summary>Hands each sound to the channel of its kind.</summary>
[RegisteredAs<ISoundPlayerModule>]
public sealed class SoundPlayerModule(BaseClient client)
    : BaseModule<SoundPlayerData>(client), ISoundPlayerModule, ISoundPlayerModuleInternal
{
    public override void OnInit() =>
        _client.SceneObject.CreateChild(SoundPlayerData.PlayerPath).AddComponent<GBSoundPlayerModule>().Initialize(this);

    public void Play(IDesignSound? soundDesign) => Send(soundDesign, design => new PlaySoundEvent(design));

    public void Stop(IDesignSound? soundDesign) => Send(soundDesign, design => new StopSoundEvent(design));

    /// <summary>
    /// The answer is written into the event by a listener during the broadcast, and read from that
    /// same object afterwards. It stays null if nobody fills it in.
    /// </summary>
    public SoundPlayer? GetPlayer(IDesignSound? soundDesign) => Send(soundDesign, design => new GetPlayerEvent(design))?.Player;

    public void PlayMusic(IDesignSound? soundDesign) => Send(soundDesign, design => new PlayMusicEvent(design));

    public void EndMusic(IDesignSound? soundDesign) => Send(soundDesign, design => new EndMusicEvent(design));

    private T? Send<T>(IDesignSound? soundDesign, Func<IDesignSound, T> request)
        where T : class
    {
        if ((soundDesign?.Clip).IsNullOrEmpty())
        {
            return null;
        }

        var sent = request(soundDesign);
        Broadcaster.Broadcast(sent);
        return sent;
    }
}
