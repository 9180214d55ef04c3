using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Client.Core.Json;

/// <summary>A table that is written as two lists. By itself, JSON knows no keys but texts.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class SerializedDictionary<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
{
    [JsonProperty("keyData", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<TKey> _keyData = [];

    [JsonProperty("valueData", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<TValue> _valueData = [];

    [OnSerializing]
    internal void OnBeforeSerialize(StreamingContext context)
    {
        _keyData.Clear();
        _valueData.Clear();
        _keyData.AddRange(Keys);
        _valueData.AddRange(Values);
    }

    /// <summary>Of a key that stands there twice, the later value counts.</summary>
    [OnDeserialized]
    internal void OnAfterDeserialize(StreamingContext context)
    {
        Clear();
        foreach (var (key, value) in _keyData.Zip(_valueData))
        {
            this[key] = value;
        }
    }
}
