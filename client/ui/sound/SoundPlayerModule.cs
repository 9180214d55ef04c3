using Client.Core;
using Client.Core.Records;

namespace Client.Ui.Sound;

public sealed class SoundPlayerData : BaseDataRecord
{
    public override string GetJSONName() => "SoundPlayer";
}

/// <summary>Hands each sound to the channel of its kind.</summary>
[RegisteredAs<ISoundPlayerModule>]
public sealed class SoundPlayerModule(BaseClient client)
    : BaseModule<SoundPlayerData>(client), ISoundPlayerModule, ISoundPlayerModuleInternal
{
    public override void OnInit() => _client.SceneObject.CreateChild("Sound Player").AddComponent<GBSoundPlayerModule>().Initialize(this);

    public void Play(IDesignSound? soundDesign) => Send(soundDesign, design => new PlaySoundEvent(design));

    public void Stop(IDesignSound? soundDesign) => Send(soundDesign, design => new StopSoundEvent(design));

    public void PlayMusic(IDesignSound? soundDesign) => Send(soundDesign, design => new PlayMusicEvent(design));

    public void EndMusic(IDesignSound? soundDesign) => Send(soundDesign, design => new EndMusicEvent(design));

    private void Send<T>(IDesignSound? soundDesign, Func<IDesignSound, T> request)
        where T : class
    {
        if (!string.IsNullOrEmpty(soundDesign?.Clip))
        {
            Broadcaster.Broadcast(request(soundDesign));
        }
    }
}
