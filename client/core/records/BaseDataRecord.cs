using Newtonsoft.Json;

namespace Client.Core.Records;

/// <summary>
/// Data of one kind, from the server, the local store or the shipped configuration. There is one instance of each kind for the life of
/// the client, updated in place. Only members with a JSON name are read and written.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class BaseDataRecord
{
    /// <summary>A kind that keeps this name gets no instance.</summary>
    public const string DefaultJsonName = "replace_data_name_here";

    /// <summary>Switches the module of this record off, when the server or local data says so.</summary>
    [JsonProperty("enabled")]
    public bool IsEnabled { get; set; } = true;

    /// <summary>Other names under which data for this record may arrive.</summary>
    public virtual IReadOnlyList<string> JsonAliases => [];

    public virtual string GetJSONName() => DefaultJsonName;
}

/// <summary>A record that wants to know when an answer of the server has been taken in.</summary>
public abstract class BaseEventDataRecord : BaseDataRecord
{
    public Action? OnPopulate { get; set; }
}
