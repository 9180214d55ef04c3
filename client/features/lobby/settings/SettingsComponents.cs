using Client.Core.Records;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json.Linq;

namespace Client.Features.Lobby.Settings;

/// <summary>The ways from the settings to other rooms.</summary>
public sealed class SettingsComponentRecord : ComponentDataRecord
{
    public const string JsonName = "settingsComponents";

    public override string GetJSONName() => JsonName;
}

/// <summary>Finds them in the settings' bar, in the order of the menu.</summary>
public sealed class SettingsComponentParser : IBaseComponentParser
{
    private static readonly string[] Places = ["inboxIcon", "drillzIcon", "questIcon", "userIdentity", "settingsIcon"];

    public ComponentDataRecord Parse(JObject data) => new()
    {
        Components = [.. Places.Select(place => data[place]).OfType<JObject>().Select(Read).OfType<ComponentData>()],
    };

    private static ComponentData? Read(JObject component) => (component["type"] as JValue)?.Value switch
    {
        "inboxIcon" or "drillzIcon" or "questIcon" or "settingsIcon" => component.Read<SceneIconComponentData>(),
        "userIdentity" => component.Read<UserIdentityComponentData>(),
        _ => null,
    };
}
