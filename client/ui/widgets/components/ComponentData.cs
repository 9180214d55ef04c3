using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Ui.Widgets.Components;

/// <summary>A part of a screen as the server describes it. Each kind has a class of its own with what else it needs.</summary>
public class ComponentData
{
    public string? Asset { get; init; }

    public string? Type { get; init; }
}

/// <summary>The components of a screen. Each feature derives a record with a name of its own.</summary>
public class ComponentDataRecord : BaseDataRecord
{
    [JsonProperty("components", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ComponentData> Components { get; set; } = [];

    /// <summary>The types that the screen was sent with, those that the client does not know among them.</summary>
    public IReadOnlyList<string> AvailableComponents { get; set; } = [];

    public override string GetJSONName() => "components";

    /// <summary>The first of exactly that kind.</summary>
    public TComponent? GetComponentData<TComponent>()
        where TComponent : ComponentData => (TComponent?)Components.Find(component => component.GetType() == typeof(TComponent));
}
