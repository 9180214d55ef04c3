using System.Diagnostics.CodeAnalysis;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Match;
using Newtonsoft.Json;

namespace Client.Features.Athletes;

public enum AthleteType
{
    Baller = 0,
    Ghost = 1,
}

/// <summary>The player's athletes, as the server last sent them, and where to find each.</summary>
public sealed class AthletesProviderData : BaseDataRecord
{
    /// <summary>The table that also tells the server who there is.</summary>
    public const string CatalogDataAssetName = "AthletesCatalog";
    public const string AthletesConfigAssetName = "AthletesConfig";

    /// <summary>A stand-in for an athlete who is not known.</summary>
    public const string GhostTemplateId = "ghost";

    public const string CoachJTemplateId = "coach_j";

    public static readonly CatalogAthleteData GhostCatalogData = new() { TemplateId = GhostTemplateId, BallerName = "baller_default" };

    public static readonly AthleteMetaData GhostAthleteMetaData = new()
    {
        TemplateId = GhostTemplateId,
        Name = "Ghost",
        CatalogData = GhostCatalogData,
    };

    [JsonProperty("athletes", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<AthleteMetaData> AthletesList { get; private set; } = [];

    /// <summary>Where somebody begins who joins the player now.</summary>
    [JsonProperty("newcomersLevel")]
    public int NewcomersLevel { get; private set; }

    /// <summary>By the athlete's own id. Who is not owned stands under the template's.</summary>
    public Dictionary<string, AthleteMetaData> AthleteDataDictionary { get; } = [];

    /// <summary>From a template to the athlete; nothing as long as the player's athletes are not known.</summary>
    public Dictionary<string, string?> TemplateIdToPidLookup { get; } = [];

    public AthleteCatalogSO AthletesCatalog { get; set; } = null!;

    public AthletesConfig AthletesConfig { get; set; } = null!;

    public override string GetJSONName() => "athletes";
}

/// <summary>One athlete of the player, or what stands in for one that the player does not own.</summary>
public sealed class AthleteMetaData
{
    [JsonProperty("id")]
    public string Pid { get; set; } = string.Empty;

    public bool IsInLineup { get; set; }

    [JsonProperty("templateId", NullValueHandling = NullValueHandling.Ignore)]
    public string? TemplateId { get; set; }

    [JsonProperty("skinId", NullValueHandling = NullValueHandling.Ignore)]
    public string? SkinId { get; set; }

    public string Name { get; set; } = "Default";

    [JsonProperty("type")]
    public AthleteType AthleteType { get; set; }

    public AthleteRoleType Role { get; set; }

    public int Level { get; set; }

    public TrainablesData Trainables { get; set; } = new();

    /// <summary>On the highest level.</summary>
    public TrainablesData MaxTrainables { get; set; } = new();

    [JsonProperty("skills", NullValueHandling = NullValueHandling.Ignore)]
    public List<SkillId> Skills { get; set; } = [];

    public DateTime CreatedAt { get; set; }

    [JsonIgnore]
    public CatalogAthleteData? CatalogData { get; set; }

    [MemberNotNullWhen(true, nameof(TemplateId))]
    public bool IsOwned => !string.IsNullOrWhiteSpace(Pid) && Pid != TemplateId;

    /// <summary>The level that the player reads. An athlete who is still to be won shows the level at which they will join.</summary>
    public int ShownLevel => IsOwned ? Level : Math.Max(JoiningLevel, CatalogData?.LevelData.Min ?? Level);

    /// <summary>The level at which an athlete who is still to be won would join now.</summary>
    [JsonIgnore]
    public int JoiningLevel { get; set; }

    public string? AssetName => AthleteAssets.NameOf(SkinId, TemplateId);

    public string RoleAbbreviation => GetRoleAbbreviation(Role);

    public static string GetRoleAbbreviation(AthleteRoleType role) => role switch
    {
        AthleteRoleType.Any => "ANY",
        AthleteRoleType.None or > AthleteRoleType.Any => "UNSET",
        _ => role.ToShortString(),
    };
}

/// <summary>The highest level comes first, and of equal ones the newest. Those who joined within one second count as equal.</summary>
public sealed class AthleteSorterByLvlAndRecent : IComparer<AthleteMetaData>
{
    public int Compare(AthleteMetaData? x, AthleteMetaData? y) => x!.Level != y!.Level
        ? y.Level - x.Level
        : (int)Math.Clamp((y.CreatedAt - x.CreatedAt).TotalSeconds, int.MinValue, int.MaxValue);
}

public sealed record SkillId(string Id, int Level = 1);

/// <summary>What an athlete can do, in points.</summary>
public sealed record TrainablesData
{
    public float Accuracy { get; init; }

    public float Power { get; init; }

    public float Control { get; init; }

    public float Vision { get; init; }

    public float Tactics { get; init; }

    public float Strength { get; init; }

    public float Instincts { get; init; }

    public float Agility { get; init; }

    public float Shoot { get; init; }

    public float Pass { get; init; }

    public float Dribble { get; init; }

    public float Intercept { get; init; }

    public float Tackle { get; init; }
}

internal static class AthleteAssets
{
    /// <summary>An athlete is shown in its skin, if it wears one. Names of assets have no colons.</summary>
    [return: NotNullIfNotNull(nameof(templateId))]
    public static string? NameOf(string? skinId, string? templateId) =>
        (skinId.IsNullOrEmpty() ? templateId : skinId)?.Replace(':', '_');
}
