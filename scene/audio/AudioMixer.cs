using Scene.Assets;

namespace Scene.Audio;

/// <summary>Sounds that share a volume.</summary>
/// <param name="Name">As sounds call it.</param>
/// <param name="Volume">The mixer's parameter that it follows.</param>
public sealed record MixerGroup(string Name, string Volume);

/// <summary>The groups of a mixer, as a file lists them.</summary>
public sealed record MixerDefinition(IReadOnlyList<MixerGroup> Groups) : IAsset<MixerDefinition>
{
    public static string Folder => "sounds";

    public static string Extension => ".xml";

    public static MixerDefinition Read(AssetFile file)
    {
        var element = file.ReadXml();
        element.Need("name");
        var groups = element.Children.Select(group =>
        {
            var read = new MixerGroup(group.Need("name"), group.Need("volume"));
            group.Close();
            return read;
        }).ToArray();
        element.Close();
        return new MixerDefinition(groups);
    }
}

/// <summary>Leads every sound through its group to the volume that counts for it.</summary>
public sealed class AudioMixer(MixerDefinition definition)
{
    private const string DefaultGroupName = "Music";

    private readonly Dictionary<string, float> _parameters = new(StringComparer.Ordinal);

    /// <summary>Of everything, in decibels.</summary>
    public float Volume { get; init; }

    /// <summary>In decibels.</summary>
    public float GetFloat(string parameter) => _parameters.GetValueOrDefault(parameter);

    public void SetFloat(string parameter, float decibels) => _parameters[parameter] = decibels;

    /// <summary>A sound that names none is music; one whose group does not exist follows no volume.</summary>
    public MixerGroup? FindGroup(string? name) =>
        definition.Groups.FirstOrDefault(group => group.Name == (string.IsNullOrEmpty(name) ? DefaultGroupName : name));

    public float VolumeOf(MixerGroup? group) => Volume + (group is null ? 0f : GetFloat(group.Volume));
}
