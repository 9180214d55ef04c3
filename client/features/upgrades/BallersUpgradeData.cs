using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Collection;
using Client.Features.Skills;
using Client.Server;
using Client.Ui.Components;
using Newtonsoft.Json;

namespace Client.Features.Upgrades;

/// <summary>The player's athletes, those of the line-up first.</summary>
public sealed class BallersUpgradeData : BaseDataRecord
{
    public const string JsonName = "athletesUpgrades";
    public const string RootName = "BallersUpgradesRoot";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<ServerWidgetData> _widgets = [];

    [JsonIgnore]
    public IReadOnlyList<BallerUpgradePayload> Ballers => [.. _widgets.Select(widget => widget.Payload.Read<BallerUpgradePayload>()!)];

    public override string GetJSONName() => JsonName;
}

public sealed class BallersUpgradeComponentsData : ComponentDataRecord
{
    public override string GetJSONName() => "athletesUpgradesComponents";
}

/// <summary>What there is to do for one athlete.</summary>
public sealed record BallerUpgradePayload(
    UpgradableAthlete Athlete, BallerUpgradeLevelData Levels, List<BallerSkill> Skills, BallerUpgrade? Upgrade)
{
    /// <summary>How many things can be done right now.</summary>
    [JsonIgnore]
    public int ReadyCount => ReadySkills.Count() + (Upgrade?.Status == BallerUpgrade.State.Available ? 1 : 0);

    [JsonIgnore]
    public IEnumerable<SkillsDetails> ReadySkills => Skills.Select(skill => skill.Skills).Where(skill => skill.Step.IsReady);
}

public sealed record BallerUpgradeLevelData(BallerTrainables Trainables);

/// <summary>What an athlete can do now, and a level later.</summary>
public sealed record BallerTrainables(TrainablesData Current, TrainablesData Next);

/// <param name="Id">Of the player's own athlete.</param>
/// <param name="TemplateId">Who it is.</param>
/// <param name="Level">How far it has come.</param>
/// <param name="IsInLineup">Whether it plays the next match.</param>
/// <param name="Power">What it adds to the team.</param>
/// <param name="NextPower">What it would add a level later.</param>
public sealed record UpgradableAthlete(string Id, string TemplateId, int Level, bool IsInLineup, int Power, int NextPower);
