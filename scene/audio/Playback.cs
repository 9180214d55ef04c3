namespace Scene.Audio;

/// <summary>A sound that is being played. The loudspeaker follows it; without one, it ends just the same.</summary>
public sealed class Playback
{
    internal Playback(SoundInfo sound, MixerGroup? group, bool loops)
    {
        Sound = sound;
        Group = group;
        Loops = loops;
    }

    public SoundInfo Sound { get; }

    public MixerGroup? Group { get; }

    public bool Loops { get; }

    /// <summary>In decibels, on top of its group's.</summary>
    public float Volume { get; set; }

    public float Pitch { get; set; } = 1f;

    /// <summary>From 0 to 1 while it fades in or out.</summary>
    public float Fade { get; internal set; } = 1f;

    public bool IsPlaying { get; internal set; } = true;

    internal float Elapsed { get; set; }

    internal float FadePerSecond { get; set; }

    public void Stop(float fadeSeconds = 0f)
    {
        if (fadeSeconds <= 0f)
        {
            IsPlaying = false;
        }
        else
        {
            FadePerSecond = -1f / fadeSeconds;
        }
    }

    public void FadeIn(float seconds)
    {
        Fade = 0f;
        FadePerSecond = 1f / Math.Max(seconds, Time.GameTime.StepSeconds);
    }
}
