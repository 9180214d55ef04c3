using Newtonsoft.Json.Linq;

namespace Client.Ui.Components;

/// <summary>Finds the components in a screen's record.</summary>
public interface IBaseComponentParser
{
    ComponentDataRecord Parse(JObject data);
}

/// <summary>
/// Reads the components that stand at known places of a record, and after them those in its list of prompts. What is missing, or of a
/// kind that this client does not know, is left out.
/// </summary>
/// <param name="kinds">The class of each type.</param>
/// <param name="places">Where they stand below "components", such as "topBar.balance".</param>
public abstract class ComponentParser(IReadOnlyDictionary<string, Type> kinds, params string[] places) : IBaseComponentParser
{
    public ComponentDataRecord Parse(JObject data)
    {
        var components = data["components"];
        var fixedOnes = places.Select(place => components?.SelectToken(place)).OfType<JObject>().ToArray();
        var prompts = components?.SelectToken("prompts") as JArray ?? [];
        return new ComponentDataRecord
        {
            AvailableComponents = [.. fixedOnes.Select(TypeOf).OfType<string>()],
            Components = [.. fixedOnes.Concat(prompts.OfType<JObject>()).Select(CreateDataFrom).OfType<ComponentData>()],
        };
    }

    private static string? TypeOf(JObject component) => (component["type"] as JValue)?.Value as string;

    private ComponentData? CreateDataFrom(JObject component) =>
        TypeOf(component) is { } type && kinds.TryGetValue(type, out var kind) ? (ComponentData?)component.ToObject(kind) : null;
}
