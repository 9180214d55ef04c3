/*
 * Keeps the client's data records and merges incoming JSON into them. The constructor creates the
 * records and indexes them by JSON name, by type and by alias. All the setters end in Merge, which
 * populates the existing instance and then tells the registered controller, so references obtained
 * from GetRecord stay valid across updates.
 */
using Client.Core.Controllers;
using Newtonsoft.Json.Linq;

namespace Client.Core.Records;

/// <summary>Takes data into the records.</summary>
public interface IDataRecordsServiceSetter
{
    void SetRecords(IReadOnlyDictionary<string, JObject?> records);

    void SetRecord(string name, JObject? data);

    void SetRecords(IEnumerable<BaseDataRecord> records);

    void RegisterSetRecordsCallback(IDataRecordStateController controller);
}

public interface IDataRecordsServiceGetter
{
    /// <summary>The one instance of that kind, or none when the kind has none.</summary>
    T? GetRecord<T>()
        where T : BaseDataRecord;
}

/// <summary>Holds one instance of every kind of record and merges into it whatever comes under its name.</summary>
[RegisteredAs<IDataRecordsServiceSetter>]
[RegisteredAs<IDataRecordsServiceGetter>]
public sealed class DataRecordService : BaseService, IDataRecordsServiceSetter, IDataRecordsServiceGetter
{
    private readonly Dictionary<string, BaseDataRecord> _records = [];
    private readonly Dictionary<Type, BaseDataRecord> _recordsByKind = [];
    private readonly Dictionary<string, List<string>> _aliasToJsonNames = [];
    private readonly Lazy<ISerializerService> _serializer;
    private IDataRecordStateController? _dataRecordStateController;

    public DataRecordService(InterfaceDictionary<BaseService> services)
        : base(services)
    {
        // The serializer is looked up at the first merge that needs it, so it need not be
        // registered when this service is constructed.
        _serializer = new(() => _services.Get<ISerializerService>());

        // The order matters when two kinds share a JSON name: AddKind keeps the first and drops
        // the later one.
        foreach (var kind in Registrations.InOrder(ClientTypes.Concrete<BaseDataRecord>(), kind => kind.Name, RegistrationOrder.Records))
        {
            AddKind((BaseDataRecord)Activator.CreateInstance(kind, nonPublic: true)!);
        }
    }

    public IReadOnlyDictionary<string, BaseDataRecord> DataRecords => _records;

    public void RegisterSetRecordsCallback(IDataRecordStateController controller) => _dataRecordStateController = controller;

    /// <summary>
    /// The lookup is by exact type, so asking for a shared base class gives null.
    /// </summary>
    public T? GetRecord<T>()
        where T : BaseDataRecord => (T?)_recordsByKind.GetValueOrDefault(typeof(T));

    public void SetRecords(IReadOnlyDictionary<string, JObject?> records)
    {
        foreach (var (name, data) in records)
        {
            SetRecord(name, data);
        }

        // A second pass, so that a handler sees the whole batch merged. It also runs for names
        // whose data was null, but not for records reached only through an alias.
        foreach (var name in records.Keys)
        {
            (_records.GetValueOrDefault(name) as BaseEventDataRecord)?.OnPopulate?.Invoke();
        }
    }

    public void SetRecord(string name, JObject? data)
    {
        Merge(name, data);
        // One name can feed several records: its own, if there is one, and each record that lists
        // it as an alias.
        foreach (var target in _aliasToJsonNames.GetValueOrDefault(name, []))
        {
            Merge(target, data);
        }
    }

    public void SetRecords(IEnumerable<BaseDataRecord> records)
    {
        foreach (var record in records)
        {
            // The given object is written to JSON and merged like server data; it never replaces
            // the instance held here.
            SetRecord(record.GetJSONName(), JsonExtensions.ParseObject(_serializer.Value.SerializeJson(record, withTypeHandling: false)));
        }
    }

    private void AddKind(BaseDataRecord record)
    {
        var name = record.GetJSONName();
        // A rejected record enters none of the tables, so GetRecord gives null for its type and
        // its aliases are not registered.
        if (name == BaseDataRecord.DefaultJsonName || !_records.TryAdd(name, record))
        {
            return;
        }

        _recordsByKind.Add(record.GetType(), record);
        // Without Distinct, an alias listed twice would merge the same data into the record twice.
        foreach (var alias in record.JsonAliases.Distinct())
        {
            if (!_aliasToJsonNames.TryGetValue(alias, out var names))
            {
                _aliasToJsonNames.Add(alias, names = []);
            }

            names.Add(name);
        }
    }

    private void Merge(string name, JObject? data)
    {
        // The server says null where it has nothing to say.
        if (data is not null && _records.TryGetValue(name, out var record))
        {
            _serializer.Value.PopulateJson(data, record);
            // This comes after populating, so the controller finds the new values. Unknown names
            // and null data notify nobody.
            _dataRecordStateController?.OnDataRecordStateUpdated(name);
        }
    }
}
