using Client.Core.Records;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json.Linq;

namespace Client.Match.Presentation.Menu;

/// <summary>Whether a screen offers its way back to the lobby; the server decides.</summary>
public sealed class MatchReturnButtonComponentData : ComponentData
{
    public const string JsonName = "returnButton";

    public bool IsVisible { get; init; }
}

/// <summary>Finds the button back in the record of a match's summary.</summary>
public sealed class MatchSettingsComponentsParser : IBaseComponentParser
{
    public ComponentDataRecord Parse(JObject data)
    {
        // Without this component, the summary is shown as usual: a missing button must not cost the player what the match has brought.
        var found = new ComponentDataRecord();
        if ((data["components"] as JObject)?[MatchReturnButtonComponentData.JsonName] is JObject button)
        {
            var type = (string?)button["type"] ?? throw new FormatException("A button without a type.");
            found.AvailableComponents = [type];
            if (CreateDataFrom(button, type) is { } component)
            {
                found.Components.Add(component);
            }
        }

        return found;
    }

    private static MatchReturnButtonComponentData? CreateDataFrom(JObject json, string type) =>
        type == MatchReturnButtonComponentData.JsonName ? json.Read<MatchReturnButtonComponentData>() : null;
}
