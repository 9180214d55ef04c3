using Client.Core;
using Scene.Audio;

namespace Client.Ui.Sound;

/// <summary>The four channels that everything heard goes through.</summary>
public sealed class GBSoundPlayerModule : BaseSceneBehaviour<ISoundPlayerModuleInternal>
{
    private SoundChannel _effectChannel = null!;
    private SoundChannel _ambientChannel = null!;
    private SoundChannel _musicChannel = null!;
    private SoundChannel _vocalChannel = null!;

    private IEnumerable<SoundChannel> Channels => [_effectChannel, _musicChannel, _ambientChannel, _vocalChannel];

    protected override void ManagedAwake()
    {
        World.Audio.Sounds = SoundIndex.Read(World.Views.Assets.Root);
        _effectChannel = new SoundChannel(World);
        _ambientChannel = new SoundChannel(World);
        _musicChannel = new SoundChannel(World);
        _vocalChannel = new SoundChannel(World);
        SubscribeToEvent<PlaySoundEvent>(e => ChannelOf(e.SoundDesign)?.Play(e.SoundDesign));
        SubscribeToEvent<StopSoundEvent>(e =>
        {
            foreach (var channel in Channels)
            {
                channel.Stop(e.SoundDesign);
            }
        });
        SubscribeToEvent<GetPlayerEvent>(e => e.Player = Channels.Select(channel => channel.Find(e.SoundDesign)).FirstOrDefault(player => player != null));
        SubscribeToEvent<PlayMusicEvent>(e => _musicChannel.PlayMusic(e.SoundDesign));
        SubscribeToEvent<EndMusicEvent>(e => _musicChannel.EndMusic(e.SoundDesign));
    }

    protected override void Update()
    {
        foreach (var channel in Channels)
        {
            channel.Tidy();
        }
    }

    private SoundChannel? ChannelOf(IDesignSound design) => design.Type switch
    {
        SoundType.Effect => _effectChannel,
        SoundType.Ambient => _ambientChannel,
        SoundType.Music => _musicChannel,
        SoundType.Vocal => _vocalChannel,
        _ => null,
    };
}
