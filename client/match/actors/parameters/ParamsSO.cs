using Client.Match.Actors.States;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scene.Assets;

namespace Client.Match.Actors.Parameters;

/// <summary>The content's table of what actions look like, by state and action.</summary>
public sealed class ParamsSO : IAsset<ParamsSO>
{
    public static string Folder => "match";

    public static string Extension => ".json";

    public List<StateParametersCollection> Parameters { get; init; } = [];

    public static ParamsSO Read(AssetFile file)
    {
        var read = file.ReadJson<ParamsSO>(new StateParametersConverter());
        var states = read.Parameters.Select(collection => collection.State).ToList();
        return states.Distinct().Count() == states.Count && read.Parameters.All(collection => collection.Parameters.Count > 0)
            ? read
            : throw new InvalidDataException("Each state needs one list with at least one entry.");
    }
}

/// <summary>All that is known about one state. The first entry serves every action that has none of its own.</summary>
public sealed record StateParametersCollection(ActionState State, List<StateParameterPair> Parameters);

public sealed record StateParameterPair(StateParameterDescription Description, StateParameters Value);

/// <summary>Of which action an entry speaks.</summary>
public sealed record StateParameterDescription(string? ActionId);

/// <summary>Reads a state's parameters as the class that their "type" names. Only the game's own kinds can be named.</summary>
internal sealed class StateParametersConverter : JsonConverter<StateParameters>
{
    private static readonly Dictionary<string, Type> Kinds =
        typeof(StateParameters).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(StateParameters)))
            .ToDictionary(type => type.Name);

    public override bool CanWrite => false;

    public override StateParameters ReadJson(
        JsonReader reader, Type objectType, StateParameters? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var json = JObject.Load(reader);
        var kind = (string?)json["type"] ?? string.Empty;
        json.Remove("type");
        if (!Kinds.TryGetValue(kind, out var type))
        {
            throw new JsonSerializationException($"There are no state parameters of type '{kind}'.");
        }

        var parameters = (StateParameters)Activator.CreateInstance(type)!;
        using var content = json.CreateReader();
        serializer.Populate(content, parameters);
        return parameters;
    }

    public override void WriteJson(JsonWriter writer, StateParameters? value, JsonSerializer serializer) =>
        throw new NotSupportedException();
}
