using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Skills;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Features.Ballers.Upgrades;

/// <summary>The player's athletes, those of the line-up first, and what there is to do for each.</summary>
public sealed class BallersUpgradeData : BaseDataRecord
{
    public const string JsonName = "athletesUpgrades";
    public const string RootAssetName = "BallersUpgradesRoot";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<BallerUpgradeWidgetData> Widgets { get; private set; } = [];

    /// <summary>What stands at the head of the screen.</summary>
    [JsonProperty("components", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public JObject Components { get; private set; } = [];

    [JsonIgnore]
    public int GemsBalance => Components.BalanceOf("gems");

    [JsonIgnore]
    public int StarsBalance => Components.BalanceOf("stars");

    /// <summary>A card of each skill, of which rows and popups show copies.</summary>
    [JsonIgnore]
    public Dictionary<string, ActionCardPreview>? PreviewBank { get; set; }

    /// <summary>Where the back button leads.</summary>
    [JsonIgnore]
    public SequenceFlow? CloseSceneFlow { get; set; }

    [JsonIgnore]
    public bool AreSettingsVisible { get; set; } = true;

    /// <summary>The way back from an athlete leads to this row.</summary>
    [JsonIgnore]
    public int FirstRow { get; set; }

    public override string GetJSONName() => JsonName;
}

public sealed record BallerUpgradeWidgetData(string? Id, string? Asset, string? Mode, BallerUpgradePayload Payload);

/// <summary>What there is to do for one athlete.</summary>
public sealed record BallerUpgradePayload(
    string? Type, BallerUpgradeLevelData? Levels, List<SkillSlotData>? Skills, BallerUpgrade? Upgrade)
{
    /// <summary>A place without a skill is none.</summary>
    public List<SkillSlotData> Skills { get; } = Skills?.FindAll(slot => slot.SkillData is not null) ?? [];

    /// <summary>The scene tells only who it is and whether they play; <c>BallersUpgradeModule</c> fills in the rest.</summary>
    [JsonProperty("athlete")]
    public AthleteMetaData AthleteMeta { get; set; } = new();

    /// <summary>Whether there is anything to do right now.</summary>
    [JsonIgnore]
    public bool IsReady => Upgrade?.UpgradeStatus == BallerUpgrade.Status.Available || Skills.Exists(slot => slot.IsActionable);
}

public sealed record BallerUpgradeLevelData(BallerTrainables? Trainables, [property: JsonProperty("xp")] BallerXpData? XpData);

/// <summary>What an athlete can do now, and a level later, if there is one.</summary>
public sealed record BallerTrainables(TrainablesData Current, TrainablesData? Next);

/// <summary>Stars for the next level: how many there are, and how many it takes.</summary>
public sealed record BallerXpData(int Current, int Target);
