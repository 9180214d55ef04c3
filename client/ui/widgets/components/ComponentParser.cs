using Client.Core.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Ui.Widgets.Components;

/// <summary>Finds the components in a screen's record.</summary>
public interface IBaseComponentParser
{
    ComponentDataRecord Parse(JObject data);
}

/// <summary>
/// Reads the components that stand at known places of a record, and after them those in its list of prompts. What is missing, or of a
/// kind that this client does not know, is left out. A record that makes no sense is refused, so that its screen keeps what it has.
/// </summary>
/// <param name="kinds">The class of each type.</param>
/// <param name="places">Where they stand below "components", such as "topBar.balance".</param>
public abstract class ComponentParser(IReadOnlyDictionary<string, Type> kinds, params string[] places) : IBaseComponentParser
{
    public ComponentDataRecord Parse(JObject data)
    {
        if (data["components"] is not JObject components || !IsWhole(components))
        {
            throw new JsonException($"Components are missing or make no sense: {data["components"]}");
        }

        var fixedOnes = places.Select(place => components.SelectToken(place)).OfType<JObject>().ToArray();
        var prompts = components["prompts"] as JArray ?? [];
        return new ComponentDataRecord
        {
            AvailableComponents = [.. fixedOnes.Select(TypeOf)],
            Components = [.. fixedOnes.Concat(prompts.OfType<JObject>()).Select(CreateDataFrom).OfType<ComponentData>()],
        };
    }

    /// <summary>Whether everything is there that the screen cannot be without, even if there is nothing in it.</summary>
    protected virtual bool IsWhole(JObject components) => true;

    private static string TypeOf(JObject component) =>
        (component["type"] as JValue)?.Value as string ?? throw new JsonException($"A component without a type: {component}");

    private ComponentData? CreateDataFrom(JObject component) => kinds.TryGetValue(TypeOf(component), out var kind)
        ? (ComponentData?)component.ToObject(kind, NewSoftJsonSerializer.RecordSerializer)
        : null;
}
