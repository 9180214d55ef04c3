using Scene.Assets;

namespace Scene.Audio;

/// <summary>The sounds and the music of the content, with their lengths.</summary>
public static class SoundIndex
{
    private static readonly string[] Files = ["sounds/sounds.json", "music/music.json"];

    public static IReadOnlyDictionary<string, SoundInfo> Read(AssetStore content)
    {
        var sounds = new Dictionary<string, SoundInfo>(StringComparer.Ordinal);
        foreach (var file in Files.Select(file => new AssetFile(file, Path.Combine(content.Root, file), content)))
        {
            foreach (var (name, entry) in File.Exists(file.Path) ? file.ReadJson<Dictionary<string, Entry>>() : [])
            {
                sounds[name] = new SoundInfo(name, entry.Seconds, entry.Group, entry.Loops, entry.PitchSpread);
            }
        }

        return sounds;
    }

    /// <param name="File">The file, for the player of sounds.</param>
    /// <param name="Seconds">Its length.</param>
    /// <param name="Group">With what it is mixed.</param>
    /// <param name="Loops">Whether it goes on until it is stopped.</param>
    /// <param name="PitchSpread">How much higher or lower it may be each time.</param>
    private sealed record Entry(string File, float Seconds, string? Group, bool Loops, float PitchSpread);
}
