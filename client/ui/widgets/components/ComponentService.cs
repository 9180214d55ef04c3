using Client.Core;
using Client.Core.Records;
using Newtonsoft.Json.Linq;

namespace Client.Ui.Widgets.Components;

public interface IComponentService
{
    /// <summary>A later parser takes the place of the one before it.</summary>
    void RegisterMapper(string recordName, IBaseComponentParser parser);

    /// <summary>Reads a screen's record into the feature's own record. Without a parser nothing happens.</summary>
    void PopulateComponent<TRecord>(string recordName, JObject jObject)
        where TRecord : ComponentDataRecord;
}

[RegisteredAs<IComponentService>]
public sealed class ComponentService(InterfaceDictionary<BaseService> services) : BaseService(services), IComponentService
{
    private readonly IDataRecordsServiceGetter _dataRecordsServiceGetter = services.Get<IDataRecordsServiceGetter>();
    private readonly Dictionary<string, IBaseComponentParser> _parsers = [];

    public void RegisterMapper(string recordName, IBaseComponentParser parser) => _parsers[recordName] = parser;

    public void PopulateComponent<TRecord>(string recordName, JObject jObject)
        where TRecord : ComponentDataRecord
    {
        if (_parsers.GetValueOrDefault(recordName)?.Parse(jObject) is { } parsed
            && _dataRecordsServiceGetter.GetRecord<TRecord>() is { } record)
        {
            (record.Components, record.AvailableComponents) = (parsed.Components, parsed.AvailableComponents);
        }
    }
}
