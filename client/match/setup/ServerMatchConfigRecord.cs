using Client.Core.Records;
using Engine.Board;
using Engine.Board.Configs;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Match.Setup;

/// <summary>The settings of the match engine as the server sends them, and what is built from them.</summary>
public sealed class ServerMatchConfigRecord : BaseDataRecord
{
    [JsonProperty("actions", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, AthleteActionData> ActionsCatalog { get; private set; } = [];

    [JsonProperty("formations", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, JObject> FormationsCatalog { get; private set; } = [];

    [JsonProperty("ranges", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, JObject> RangesCatalog { get; private set; } = [];

    [JsonProperty("decisionTrees", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, JObject> BotsCatalog { get; private set; } = [];

    [JsonProperty("stamina", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<AthleteStaminaType, AthleteStaminaData> StaminaCatalog { get; private set; } = [];

    [JsonProperty("skillsStamina", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, AthleteSkillStaminaData> SkillStaminaCatalog { get; private set; } = [];

    [JsonProperty("gestures", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<AthleteGestureType, float> GesturesCatalog { get; private set; } = [];

    [JsonProperty("skills-activation", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, ActionSkillActivationData> SkillActivationCatalog { get; private set; } = [];

    public ActionsCatalogConfig? ActionsConfig { get; set; }

    public ActionsRangeCatalogConfig? RangesConfig { get; set; }

    public BoardBotsConfig? BotsConfig { get; set; }

    public override string GetJSONName() => "gpeSettings";
}
