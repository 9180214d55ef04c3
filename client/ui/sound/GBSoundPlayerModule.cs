using Client.Core;
using Scene.Audio;

namespace Client.Ui.Sound;

/// <summary>The channels that everything heard goes through, one for each kind of sound.</summary>
public sealed class GBSoundPlayerModule : BaseSceneBehaviour<ISoundPlayerModuleInternal>
{
    private readonly Dictionary<SoundType, SoundChannel> _channels = [];

    protected override void ManagedAwake()
    {
        World.Audio.Sounds = SoundIndex.Read(World.Views.Assets.Root);
        foreach (var type in Enum.GetValues<SoundType>())
        {
            _channels.Add(type, new SoundChannel(World));
        }

        SubscribeToEvent<PlaySoundEvent>(e => _channels.GetValueOrDefault(e.SoundDesign.Type)?.Play(e.SoundDesign));
        SubscribeToEvent<StopSoundEvent>(e =>
        {
            foreach (var channel in _channels.Values)
            {
                channel.Stop(e.SoundDesign);
            }
        });
        SubscribeToEvent<GetPlayerEvent>(e =>
            e.Player = _channels.Values.Select(channel => channel.Find(e.SoundDesign)).FirstOrDefault(player => player is not null));
        SubscribeToEvent<PlayMusicEvent>(e => _channels[SoundType.Music].PlayMusic(e.SoundDesign));
        SubscribeToEvent<EndMusicEvent>(e => _channels[SoundType.Music].EndMusic(e.SoundDesign));
    }

    protected override void Update()
    {
        foreach (var channel in _channels.Values)
        {
            channel.Tidy();
        }
    }
}
