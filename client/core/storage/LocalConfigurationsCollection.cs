using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Assets;

namespace Client.Core.Storage;

/// <summary>The records that are shipped with the game: one JSON object with a member for each, named as the record is.</summary>
public sealed class LocalConfigurationsCollection : IAsset<LocalConfigurationsCollection>
{
    private LocalConfigurationsCollection(Dictionary<string, JObject?> configurations) => Configurations = configurations;

    public static string Folder => "data";

    public static string Extension => ".json";

    public IReadOnlyDictionary<string, JObject?> Configurations { get; }

    public static LocalConfigurationsCollection Read(AssetFile file)
    {
        try
        {
            return new(JsonConvert.DeserializeObject<Dictionary<string, JObject?>>(file.ReadText()) ?? []);
        }
        catch (JsonReaderException failure)
        {
            throw new ContentException(file.ShortPath, failure.LineNumber, failure.Message, failure);
        }
    }
}
