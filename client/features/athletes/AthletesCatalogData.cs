using Client.Core.Records;
using Client.Match;
using Newtonsoft.Json;

namespace Client.Features.Athletes;

public enum AthleteRarity
{
    None = 0,
    Rare = 1,
    Super = 2,
    Epic = 3,
    Legendary = 4,
    Mythical = 5,
}

/// <summary>Every athlete of the game.</summary>
public sealed class AthletesCatalogData : BaseDataRecord
{
    /// <summary>By template id.</summary>
    [JsonProperty("athletesCatalog", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, CatalogAthleteData> AthletesCatalog { get; private set; } = [];

    public override string GetJSONName() => "athletesCatalog";
}

/// <summary>What is the same about an athlete for all players.</summary>
public sealed class CatalogAthleteData
{
    private Dictionary<string, AthleteSkinData>? _skinsById;

    public string TemplateId { get; set; } = string.Empty;

    /// <summary>Worn from the start; empty for the athlete's own look.</summary>
    public string SkinId { get; set; } = string.Empty;

    [JsonProperty("asset")]
    public string BallerName { get; set; } = string.Empty;

    public AthleteRoleType Role { get; set; }

    public RoleCurve? RoleCurve { get; set; }

    public int UsdValue { get; set; }

    public AthleteRarity Rarity { get; set; }

    public int UnlockAtRank { get; set; }

    /// <summary>What the athlete can learn.</summary>
    public List<string> Skills { get; set; } = [];

    public List<string> SkillsOnCreate { get; set; } = [];

    public List<AthleteSkinData> Skins { get; set; } = [];

    [JsonProperty("level")]
    public LevelData LevelData { get; set; } = new(Min: 0, Max: 0);

    public string AssetName => AthleteAssets.NameOf(SkinId, TemplateId);

    public AthleteSkinData? GetSkin(string skinId) => (_skinsById ??= Skins.ToDictionary(skin => skin.Id)).GetValueOrDefault(skinId);

    /// <summary>What the athlete is called in a skin. One without a name of its own changes nothing.</summary>
    public string NameIn(string? skinId) => GetSkin(skinId ?? string.Empty) is { Name: { Length: > 0 } name } ? name : BallerName;
}

public sealed class AthleteSkinData
{
    public string Id { get; set; } = string.Empty;

    public string Name { get; set; } = string.Empty;

    public AthleteRarity Rarity { get; set; }

    public int USDValue { get; set; }

    [JsonProperty("unlockAtRank")]
    public int RequiredRank { get; set; }
}

public sealed record LevelData(int Min, int Max);

/// <summary>How much each attribute counts in the athlete's role.</summary>
public sealed record RoleCurve(
    float Accuracy,
    float Power,
    float Control,
    float Vision,
    float Tactics,
    float Strength,
    float Instincts,
    float Agility);
