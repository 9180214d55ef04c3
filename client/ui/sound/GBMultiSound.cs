using System.Globalization;
using Client.Core.Tools;
using Scene.Views;

namespace Client.Ui.Sound;

/// <summary>Several sounds of which one is drawn each time.</summary>
public sealed class GBMultiSound : GBBaseSound
{
    /// <summary>The names of sounds in the content.</summary>
    [ViewSetting("sounds")] private readonly string _clips = string.Empty;

    /// <summary>How often each is drawn against the others; without a number, 1.</summary>
    [ViewSetting] private readonly string _weights = string.Empty;

    [ViewSetting] private readonly float _volume = 1f;
    [ViewSetting] private readonly float _delay;
    [ViewSetting] private readonly bool _preventLastSoundRepeating = true;

    private List<WeightedSoundDesign>? _sounds;
    private WeightedSoundDesign? _lastExtractedSound;

    public override void Play()
    {
        _sounds ??= [.. ReadSounds()];
        if (_sounds.GetRandomItem(sound => sound.Weight) is not { } drawn)
        {
            return;
        }

        if (_preventLastSoundRepeating)
        {
            if (_lastExtractedSound is not null)
            {
                _sounds.Add(_lastExtractedSound);
            }

            _lastExtractedSound = drawn;
            _sounds.Remove(drawn);
        }

        Play(drawn.SoundDesign, _delay);
    }

    private IEnumerable<WeightedSoundDesign> ReadSounds()
    {
        var weights = _weights.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return _clips.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((clip, i) => new WeightedSoundDesign(
            SoundDesign.Of(clip, World.Audio, _volume),
            i < weights.Length ? int.Parse(weights[i], CultureInfo.InvariantCulture) : 1));
    }
}

public sealed record WeightedSoundDesign(BaseSoundDesign SoundDesign, int Weight = 1);
