using Newtonsoft.Json;

namespace Scene.Audio;

/// <summary>The sounds and the music of the content, with their lengths.</summary>
public static class SoundIndex
{
    private static readonly string[] Files = ["sounds/sounds.json", "music/music.json"];

    public static IReadOnlyDictionary<string, SoundInfo> Read(string contentFolder)
    {
        var sounds = new Dictionary<string, SoundInfo>(StringComparer.Ordinal);
        foreach (var file in Files.Select(file => Path.Combine(contentFolder, file)).Where(File.Exists))
        {
            try
            {
                foreach (var (name, entry) in JsonConvert.DeserializeObject<Dictionary<string, Entry>>(File.ReadAllText(file)) ?? [])
                {
                    sounds[name] = new SoundInfo(name, entry.Seconds, entry.Group, entry.Loops, entry.PitchSpread);
                }
            }
            catch (JsonReaderException failure)
            {
                throw new ContentException(file, failure.LineNumber, failure.Message, failure);
            }
        }

        return sounds;
    }

    private sealed record Entry(float Seconds, string? Group, bool Loops, float PitchSpread);
}
