using Client.Core.Tools;
using Newtonsoft.Json;
using Scene.Audio;

namespace Client.Ui.Sound;

public enum SoundType
{
    Effect = 0,
    Ambient = 1,
    Music = 2,
    Vocal = 3,
}

/// <summary>A sound and how it is to be played.</summary>
public interface IDesignSound
{
    SoundType Type { get; }

    /// <summary>The name of a sound in the content; none plays nothing.</summary>
    string? Clip { get; }

    /// <summary>From 0 to 1.</summary>
    float Volume { get; }

    float Pitch { get; }

    bool Loop { get; }

    /// <summary>In seconds.</summary>
    float FadeIn { get; }

    /// <summary>In seconds.</summary>
    float FadeOut { get; }
}

public abstract class BaseSoundDesign : IDesignSound
{
    public abstract SoundType Type { get; }

    public string? Clip { get; init; }

    public float Volume { get; init; } = 1f;

    public virtual float Pitch => 1f;

    public virtual bool Loop { get; init; }

    public virtual float FadeIn { get; init; }

    public virtual float FadeOut { get; init; }
}

/// <summary>A short sound, once.</summary>
public sealed class SimpleEffectDesign : BaseSoundDesign
{
    public override SoundType Type => SoundType.Effect;
}

/// <summary>Music that goes on until it is ended.</summary>
public sealed class SimpleMusicDesign : BaseSoundDesign
{
    public override SoundType Type => SoundType.Music;

    public override bool Loop => true;

    public override float FadeIn { get; init; } = 0.25f;

    public override float FadeOut { get; init; } = 0.25f;
}

/// <summary>A sound of any kind, perhaps a little different each time.</summary>
public sealed class SoundDesign : BaseSoundDesign
{
    public override SoundType Type => Kind;

    [JsonProperty("type")]
    public SoundType Kind { get; init; }

    /// <summary>The lowest and the highest; a range from 0 to 0 leaves the sound as it is.</summary>
    [JsonProperty("pitchRange")]
    public (float Min, float Max) PitchRange { get; init; }

    /// <summary>A sound as the content has it: some differ from time to time, so that they do not repeat.</summary>
    public static SoundDesign Of(string clip, AudioPlayer audio, float volume = 1f, SoundType kind = SoundType.Effect) => new()
    {
        Kind = kind,
        Clip = clip,
        Volume = volume,
        PitchRange = audio.Sounds.GetValueOrDefault(clip)?.PitchRange ?? default,
    };

    public override float Pitch => PitchRange switch
    {
        var (min, max) when min != max => Random.Shared.Between(min, max),
        (0f, _) => 1f,
        var (min, _) => min,
    };
}
