using Client.Core.Records;
using Engine.Board;
using Engine.Board.Configs;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Match.Setup;

/// <summary>What the match engine plays by, as the server ships it, and what has been built from that.</summary>
public sealed class ServerMatchConfigRecord : BaseDataRecord
{
    private const string RangesName = "56x27-board-action-ranges";
    private const string BotsName = "classic";

    [JsonProperty("actions")]
    [JsonConverter(typeof(ConfigMapConverter<string, AthleteActionData>))]
    public Dictionary<string, AthleteActionData> ActionsCatalog { get; private set; } = [];

    [JsonProperty("ranges", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, JObject> RangesCatalog { get; private set; } = [];

    [JsonProperty("decisionTrees", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, JObject> BotsCatalog { get; private set; } = [];

    [JsonProperty("stamina")]
    [JsonConverter(typeof(ConfigMapConverter<AthleteStaminaType, AthleteStaminaData>))]
    public Dictionary<AthleteStaminaType, AthleteStaminaData> StaminaCatalog { get; private set; } = [];

    [JsonProperty("skillsStamina")]
    [JsonConverter(typeof(ConfigMapConverter<string, AthleteSkillStaminaData>))]
    public Dictionary<string, AthleteSkillStaminaData> SkillStaminaCatalog { get; private set; } = [];

    [JsonProperty("gestures")]
    [JsonConverter(typeof(ConfigMapConverter<AthleteGestureType, float>))]
    public Dictionary<AthleteGestureType, float> GesturesCatalog { get; private set; } = [];

    public ActionsCatalogConfig? ActionsConfig { get; private set; }

    public BoardBotsConfig? BotsConfig { get; private set; }

    public ActionsRangeCatalogConfig? RangesConfig { get; private set; }

    public override string GetJSONName() => "gpeSettings";

    /// <summary>All or nothing: with half of it every match would end in the middle, until the program is started again.</summary>
    public void BuildConfigs()
    {
        var actions = new ActionsCatalogConfig(ActionsCatalog, StaminaCatalog, GesturesCatalog, SkillStaminaCatalog);
        var bots = ConfigReader.ReadBots(BotsCatalog[BotsName]);
        var ranges = ConfigReader.ReadRanges(RangesCatalog[RangesName], actions);
        (ActionsConfig, BotsConfig, RangesConfig) = (actions, bots, ranges);
    }
}
