using Client.Core.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Assets;

namespace Client.Core.Storage;

/// <summary>One record as it is shipped. What its file leaves out has the values of a new one.</summary>
public sealed record LocalConfigurationSO(BaseDataRecord DataRecord);

/// <summary>The records that are shipped with the game: one JSON object with a member for each, named as the record is.</summary>
public sealed class LocalConfigurationsCollection : IAsset<LocalConfigurationsCollection>
{
    private LocalConfigurationsCollection(IReadOnlyList<LocalConfigurationSO> configurations) => Configurations = configurations;

    public static string Folder => "data";

    public static string Extension => ".json";

    public IReadOnlyList<LocalConfigurationSO> Configurations { get; }

    public static LocalConfigurationsCollection Read(AssetFile file)
    {
        try
        {
            var records = ClientTypes.Concrete<BaseDataRecord>().Select(Create).ToLookup(record => record.GetJSONName());
            return new([.. Members(file).Where(member => member.Value.Type != JTokenType.Null).Select(member => Read(file, member, records[member.Name]))]);
        }
        catch (JsonReaderException failure)
        {
            throw new ContentException(file.ShortPath, failure.LineNumber, failure.Message, failure);
        }
        catch (JsonSerializationException failure)
        {
            throw new ContentException(file.ShortPath, failure.LineNumber, failure.Message, failure);
        }
    }

    private static BaseDataRecord Create(Type kind) => (BaseDataRecord)Activator.CreateInstance(kind, nonPublic: true)!;

    /// <summary>One by one: a name may come twice, and then both count.</summary>
    private static IEnumerable<JProperty> Members(AssetFile file)
    {
        using var reader = new JsonTextReader(new StringReader(file.ReadText())) { DateParseHandling = DateParseHandling.None };
        if (!reader.Read() || reader.TokenType != JsonToken.StartObject)
        {
            throw new ContentException(file.ShortPath, 0, "it has to be one JSON object.");
        }

        reader.Read();
        while (reader.TokenType == JsonToken.PropertyName)
        {
            // Ends at the next name.
            yield return JProperty.Load(reader);
        }
    }

    private static LocalConfigurationSO Read(AssetFile file, JProperty member, IEnumerable<BaseDataRecord> records)
    {
        var record = records.FirstOrDefault() is { } known ? Create(known.GetType())
            : throw new ContentException(file.ShortPath, ((IJsonLineInfo)member).LineNumber, $"there is no record '{member.Name}'.");
        using var values = member.Value.CreateReader();
        NewSoftJsonSerializer.RecordSerializer.Populate(values, record);
        return new LocalConfigurationSO(record);
    }
}
