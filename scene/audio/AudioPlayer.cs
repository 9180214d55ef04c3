namespace Scene.Audio;

/// <summary>Knows what is to be heard. It needs no sound device, and a sound that is missing is reported once and stays silent.</summary>
public sealed class AudioPlayer
{
    /// <summary>So quiet that it need not be played.</summary>
    public const float Silence = -80f;

    private readonly World _world;
    private readonly List<Playback> _playing = [];
    private readonly HashSet<string> _missing = new(StringComparer.Ordinal);

    internal AudioPlayer(World world) => _world = world;

    public IReadOnlyList<Playback> Playing => _playing;

    public AudioMixer Mixer { get; set; } = new(new MixerDefinition([]));

    /// <summary>All sounds that there are, by name.</summary>
    public IReadOnlyDictionary<string, SoundInfo> Sounds { get; set; } = new Dictionary<string, SoundInfo>();

    /// <summary>A part of the volume as decibels, as sliders want it.</summary>
    public static float ToDecibels(float part) => part <= 0.0001f ? Silence : 20f * MathF.Log10(part);

    public static float FromDecibels(float decibels) => decibels <= Silence ? 0f : MathF.Pow(10f, decibels / 20f);

    /// <summary>How loud a sound is to be played, from 0 to 1.</summary>
    public float Loudness(Playback playback) =>
        FromDecibels(playback.Volume + Mixer.VolumeOf(playback.Group)) * playback.Fade;

    public Playback? Play(string name, bool? loops = null)
    {
        if (!Sounds.TryGetValue(name, out var sound))
        {
            if (_missing.Add(name))
            {
                _world.Failures.Report("sound", new FileNotFoundException($"There is no sound '{name}'."));
            }

            return null;
        }

        var playback = new Playback(sound, Mixer.FindGroup(sound.Group), loops ?? sound.Loops);
        _playing.Add(playback);
        return playback;
    }

    internal void Advance()
    {
        var seconds = _world.Time.UnscaledDeltaTime;
        foreach (var playback in _playing)
        {
            playback.Elapsed += seconds * playback.Pitch;
            playback.Fade = Math.Clamp(playback.Fade + (playback.FadePerSecond * seconds), 0f, 1f);
            if ((!playback.Loops && playback.Elapsed >= playback.Sound.Seconds) || (playback.Fade <= 0f && playback.FadePerSecond < 0f))
            {
                playback.IsPlaying = false;
            }
        }

        _playing.RemoveAll(playback => !playback.IsPlaying);
    }
}
