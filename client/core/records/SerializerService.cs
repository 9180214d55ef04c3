using Newtonsoft.Json.Linq;

namespace Client.Core.Records;

/// <summary>The client's one way between objects and text.</summary>
public interface ISerializerService
{
    string SerializeJson<T>(T value, bool withTypeHandling);

    T? DeserializeJson<T>(string json);

    string SerializeCsv<T>(T[] values);

    T[] DeserializeCsv<T>(string csv)
        where T : class, new();

    void PopulateJson(string json, object target);

    void PopulateJson(JObject json, object target);

    T? Clone<T>(T value);
}

[RegisteredAs<ISerializerService>]
public sealed class SerializerService(InterfaceDictionary<BaseService> services) : BaseService(services), ISerializerService
{
    private readonly NewSoftJsonSerializer _concreteSerializer = new();

    public string SerializeJson<T>(T value, bool withTypeHandling) => _concreteSerializer.Serialize(value, withTypeHandling);

    public T? DeserializeJson<T>(string json) => _concreteSerializer.Deserialize<T>(json);

    public string SerializeCsv<T>(T[] values) => throw new NotImplementedException("CSV is only read.");

    public T[] DeserializeCsv<T>(string csv)
        where T : class, new() => CsvSerializer.DeserializeCsv<T>(csv);

    public void PopulateJson(string json, object target) => _concreteSerializer.Populate(json, target);

    public void PopulateJson(JObject json, object target) => _concreteSerializer.Populate(json, target);

    public T? Clone<T>(T value) => _concreteSerializer.Clone(value);
}
