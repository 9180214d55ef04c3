using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Client.Core.Records;

/// <summary>Turns objects into one form of JSON, a text or an object, and back.</summary>
public interface ISerializer<TJson>
{
    TJson Serialize<T>(T value, bool withTypeHandling);

    T? Deserialize<T>(TJson json);

    void Populate(TJson json, object target);
}

/// <summary>How the client writes and reads JSON.</summary>
public sealed class NewSoftJsonSerializer : ISerializer<string>, ISerializer<JObject>
{
    /// <summary>How records are read. All settings share it, so that each type is examined only once.</summary>
    public static readonly IContractResolver Contracts = new CustomContractResolver();

    private static readonly JsonSerializerSettings SerializerSettingsNoHandling = CreateSettings(TypeNameHandling.None);
    private static readonly JsonSerializerSettings SerializerSettings = CreateSettings(TypeNameHandling.Auto);
    private static readonly JsonSerializerSettings CloneSettings = CreateSettings(TypeNameHandling.All);

    /// <summary>Reads what the server sends, so no text in it names a type to create.</summary>
    internal static readonly JsonSerializer RecordSerializer = JsonSerializer.Create(SerializerSettingsNoHandling);

    public string Serialize<T>(T value, bool withTypeHandling) =>
        JsonConvert.SerializeObject(value, typeof(T), withTypeHandling ? SerializerSettings : SerializerSettingsNoHandling);

    public T? Deserialize<T>(string json) => JsonConvert.DeserializeObject<T>(json, SerializerSettings);

    public void Populate(string json, object target) => JsonConvert.PopulateObject(json, target, SerializerSettings);

    JObject ISerializer<JObject>.Serialize<T>(T value, bool withTypeHandling) => JObject.FromObject(value!);

    public T? Deserialize<T>(JObject json) => json.ToObject<T>();

    public void Populate(JObject json, object target)
    {
        using var reader = json.CreateReader();
        RecordSerializer.Populate(reader, target);
    }

    public T? Clone<T>(T value) =>
        JsonConvert.DeserializeObject<T>(JsonConvert.SerializeObject(value, typeof(T), CloneSettings), CloneSettings);

    private static JsonSerializerSettings CreateSettings(TypeNameHandling typeNames) => new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        TypeNameHandling = typeNames,
        SerializationBinder = typeNames == TypeNameHandling.All ? null : new RecordTypesOnly(),
        ContractResolver = Contracts,

        // Dates inside texts stay as they were written.
        DateParseHandling = DateParseHandling.None,

        // A moment with an offset would otherwise be read as one of this machine's zone, and compared with the clock's UTC.
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
    };

    /// <summary>
    /// Fills properties whose setters are private too. A null is as good as a value that was left out, and for both a constructor gets what
    /// it proposes itself.
    /// </summary>
    private sealed class CustomContractResolver : DefaultContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            if (!property.Writable && member is PropertyInfo { } declared)
            {
                property.Writable = declared.GetSetMethod(nonPublic: true) is not null;
            }

            return property;
        }

        // By itself, JSON would put a zero where a constructor proposes something else.
        protected override JsonObjectContract CreateObjectContract(Type objectType)
        {
            var contract = base.CreateObjectContract(objectType);
            var parameters = contract.CreatorParameters;
            if (contract.OverrideCreator is null
                && parameters.Any(parameter => parameter.DefaultValue is not null)
                && objectType.GetConstructors() is [var constructor])
            {
                var invoker = ConstructorInvoker.Create(constructor);
                contract.OverrideCreator = values =>
                    invoker.Invoke([.. values.Zip(parameters, (value, parameter) => value ?? parameter.DefaultValue)]);
            }

            return contract;
        }

        // Nulls are skipped for members alone: a constructor's number would refuse one, and with it all that was sent.
        protected override JsonProperty CreatePropertyFromConstructorParameter(
            JsonProperty? matchingMemberProperty, ParameterInfo parameterInfo)
        {
            var property = base.CreatePropertyFromConstructorParameter(matchingMemberProperty, parameterInfo);
            if (property.PropertyType is { IsValueType: true } type && Nullable.GetUnderlyingType(type) is null)
            {
                property.PropertyType = typeof(Nullable<>).MakeGenericType(type);
            }

            if (parameterInfo.HasDefaultValue)
            {
                property.DefaultValue = parameterInfo.DefaultValue;
            }

            return property;
        }
    }

    /// <summary>
    /// A stored file may have been changed outside the game, so the only types that it can name are the client's records.
    /// </summary>
    private sealed class RecordTypesOnly : ISerializationBinder
    {
        public Type BindToType(string? assemblyName, string typeName) =>
            ClientTypes.Concrete<BaseDataRecord>().FirstOrDefault(type => type.FullName == typeName)
            ?? throw new JsonSerializationException($"'{typeName}' is no record of this client.");

        public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
        {
            assemblyName = null;
            typeName = serializedType.FullName;
        }
    }
}
