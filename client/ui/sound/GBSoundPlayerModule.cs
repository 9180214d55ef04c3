using Client.Core;
using Scene.Audio;

namespace Client.Ui.Sound;

/// <summary>The channels that everything heard goes through, one for each kind of sound.</summary>
public sealed class GBSoundPlayerModule : BaseSceneBehaviour<ISoundPlayerModuleInternal>
{
    private SoundChannel _effectChannel = null!;
    private SoundChannel _ambientChannel = null!;
    private SoundChannel _musicChannel = null!;
    private SoundChannel _vocalChannel = null!;

    private SoundChannel[] Channels => [_effectChannel, _ambientChannel, _musicChannel, _vocalChannel];

    protected override void ManagedAwake()
    {
        World.Audio.Sounds = SoundIndex.Read(World.Views.Assets);
        (_effectChannel, _ambientChannel) = (new SoundChannel(World), new SoundChannel(World));
        (_musicChannel, _vocalChannel) = (new SoundChannel(World), new SoundChannel(World));

        SubscribeToEvent<PlaySoundEvent>(e => ChannelOf(e.SoundDesign.Type)?.Play(e.SoundDesign));
        SubscribeToEvent<StopSoundEvent>(e => Array.ForEach(Channels, channel => channel.Stop(e.SoundDesign)));
        SubscribeToEvent<GetPlayerEvent>(e =>
            e.Player = Channels.Select(channel => channel.Find(e.SoundDesign)).FirstOrDefault(player => player is not null));
        SubscribeToEvent<PlayMusicEvent>(e => _musicChannel.PlayMusic(e.SoundDesign));
        SubscribeToEvent<EndMusicEvent>(e => _musicChannel.EndMusic(e.SoundDesign));
    }

    protected override void Update()
    {
        _effectChannel.Tidy();
        _ambientChannel.Tidy();
        _musicChannel.Tidy();
        _vocalChannel.Tidy();
    }

    /// <summary>The world plays on after a restart of the client, and the new client's channels do not know these sounds.</summary>
    protected override void ManagedCleanup() => Array.ForEach(Channels, channel => channel.StopAll());

    private SoundChannel? ChannelOf(SoundType type) => type switch
    {
        SoundType.Effect => _effectChannel,
        SoundType.Ambient => _ambientChannel,
        SoundType.Music => _musicChannel,
        SoundType.Vocal => _vocalChannel,
        _ => null,
    };
}
