using Raylib_cs;
using Scene;
using Scene.Audio;

namespace Sixaside.Sound;

/// <summary>Makes heard what the game says is playing. Without a loudspeaker it does nothing.</summary>
internal sealed class SoundPlayer : IDisposable
{
    private static readonly string[] Endings = [".ogg", ".wav", ".mp3"];

    private readonly World _world;
    private readonly string[] _folders;
    private readonly bool _isReady;
    private readonly Dictionary<string, Raylib_cs.Sound?> _sounds = new(StringComparer.Ordinal);
    private readonly Dictionary<Playback, Voice> _voices = [];
    private readonly List<Playback> _over = [];

    public SoundPlayer(World world, string contentFolder)
    {
        (_world, _folders) = (world, [Path.Combine(contentFolder, "sounds"), Path.Combine(contentFolder, "music")]);
        AlsaMessages.Silence();
        Raylib.InitAudioDevice();
        _isReady = Raylib.IsAudioDeviceReady();

        // A slow picture must not interrupt the music: a third of a second is read ahead.
        Raylib.SetAudioStreamBufferSizeDefault(16384);
    }

    public void Update()
    {
        if (!_isReady)
        {
            return;
        }

        foreach (var playback in _world.Audio.Playing)
        {
            if (!_voices.TryGetValue(playback, out var voice))
            {
                _voices.Add(playback, voice = Start(playback));
            }

            voice.Update(_world.Audio.Loudness(playback), playback.Pitch);
        }

        foreach (var (playback, voice) in _voices)
        {
            if (!playback.IsPlaying)
            {
                voice.Dispose();
                _over.Add(playback);
            }
        }

        _over.ForEach(playback => _voices.Remove(playback));
        _over.Clear();
    }

    public void Dispose()
    {
        if (_isReady)
        {
            foreach (var voice in _voices.Values)
            {
                voice.Dispose();
            }

            foreach (var sound in _sounds.Values)
            {
                if (sound is { } loaded)
                {
                    Raylib.UnloadSound(loaded);
                }
            }

            Raylib.CloseAudioDevice();
        }
    }

    private Voice Start(Playback playback)
    {
        var name = playback.Sound.Name;
        if (playback.Loops)
        {
            return FileOf(name) is { } path ? new LoopVoice(path) : Missing(name);
        }

        if (!_sounds.TryGetValue(name, out var sound))
        {
            sound = FileOf(name) is { } path ? Raylib.LoadSound(path) : null;
            sound = sound is { FrameCount: > 0 } ? sound : null;
            _sounds.Add(name, sound);
            if (sound is null)
            {
                Missing(name);
            }
        }

        return sound is { } loaded ? new SoundVoice(loaded) : new Voice();
    }

    private Voice Missing(string name)
    {
        var fault = new FileNotFoundException($"There is no sound '{name}' that can be played; it stays silent.");
        _world.Failures.Report($"sound '{name}'", fault);
        return new Voice();
    }

    private string? FileOf(string name) => _folders
        .SelectMany(folder => Endings.Select(ending => Path.Combine(folder, name + ending)))
        .FirstOrDefault(File.Exists);
}
