using Client.Core.Records;

namespace Client.Ui.Sound;

public sealed class SoundsAndVFXData : BaseDataRecord
{
    public const string MusicVolumeKey = "MusicVolume";
    public const string SFXVolumeKey = "SFXVolume";
    public const string MixerControlName = "Sound Mixer";
    public const string MixerResourcepath = "Mixer";
    public const string RootAssetName = "SoundsVFXRoot";
    public const float MinimumVolumeNumber = 0.0001f;

    public float DefaultMusicVolume { get; } = 0.7f;

    public float DefaulSFXVolume { get; } = 0.7f;

    public float MusicVolume { get; set; }

    public float SFXVolume { get; set; }

    /// <summary>The effects that show athletes' buffs, until these end.</summary>
    public List<(string QuimboId, string EffectId, string VFXId)> BuffEffects { get; } = [];

    /// <summary>How many are heard of each sound that has a limit.</summary>
    public Dictionary<string, int> SoundsInPlay { get; } = [];

    /// <summary>The keys of the effects that are seen, each of them once.</summary>
    public List<string> VFXInplay { get; } = [];

    public override string GetJSONName() => "soundsvfx";
}
