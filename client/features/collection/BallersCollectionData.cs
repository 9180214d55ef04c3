using Client.Core.Records;
using Client.Features.Lobby;
using Client.Server;
using Client.Ui.Components;
using Newtonsoft.Json;

namespace Client.Features.Collection;

/// <summary>The athletes of the game in the order of the screen.</summary>
public sealed class BallersCollectionDataRecord : BaseDataRecord
{
    public const string JsonName = "manageTeam";
    public const string RootName = "BallersCollectionRoot";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> BallerWidgets { get; private set; } = [];

    /// <summary>Without places of a kind that this game does not know yet.</summary>
    [JsonIgnore]
    public IEnumerable<CollectionBaller> Ballers =>
        BallerWidgets.Select(widget => widget.Payload.Read<CollectionBaller>()!).Where(baller => baller.State is not null);

    /// <summary>Whom one can go through, one after the other.</summary>
    [JsonIgnore]
    public IReadOnlyList<string> TemplateIds => [.. Ballers.Select(baller => baller.Athlete?.TemplateId).OfType<string>()];

    public override string GetJSONName() => JsonName;
}

/// <summary>Whose way into the team has been reported.</summary>
public sealed class BallersCollectionLocalData : BaseDataRecord
{
    [JsonProperty("progressionUnlockStartedTriggered")]
    public Dictionary<string, bool> ProgressionUnlockStartedTriggered { get; private set; } = [];

    public override string GetJSONName() => "ballersCollectionLocalData";
}

/// <summary>What stands around the athletes, on the collection as on the screen of a single one.</summary>
public sealed class BallersCollectionComponentsDataRecord : ComponentDataRecord
{
    public override string GetJSONName() => "ballers_collection_components";
}

public sealed class BallersCollectionComponentParser() : ComponentParser(
    new Dictionary<string, Type>
    {
        ["balanceBar"] = typeof(LobbyBalanceData),
        ["showAthletesUpgrades"] = typeof(ShowAthleteUpgradesComponentData),
    },
    "topBar.balance",
    "topBar.showAthletesUpgrades");

public sealed class ShowAthleteUpgradesComponentData : ComponentData
{
    /// <summary>Whether anybody can be made better now.</summary>
    public bool IsAvailable { get; init; }

    /// <summary>How much can be made better with what the player has, all of it together.</summary>
    public int Count { get; init; }
}

public enum CollectionBallerState
{
    Owned = 0,

    /// <summary>Joins the team next.</summary>
    InProgress = 1,

    Locked = 2,

    /// <summary>Nobody: tokens that wait for the next one.</summary>
    LeftoverTokens = 3,
}

/// <summary>A place in the collection.</summary>
public sealed record CollectionBaller(
    string? Type,
    ScreenAthlete? Athlete,
    bool IsNew,
    bool IsUpgradeAvailable,
    bool IsSkillAvailable,
    int UnlockRank,
    TokenProgress? TokenProgress,
    int UnlockPrice,
    List<CallToAction>? Cta,
    Currency? TokensBalance)
{
    [JsonIgnore]
    public CollectionBallerState? State => Type switch
    {
        "owned_athlete" => CollectionBallerState.Owned,
        "athlete_unlock_progress" => CollectionBallerState.InProgress,
        "locked_athlete" => CollectionBallerState.Locked,
        "leftover_athlete_tokens" => CollectionBallerState.LeftoverTokens,
        _ => null,
    };

    [JsonIgnore]
    public bool IsForSale => Cta is { Count: > 0 };
}

/// <param name="Id">Of the player's own athlete; empty for others.</param>
/// <param name="TemplateId">Who it is.</param>
/// <param name="Level">How far it has come.</param>
/// <param name="Power">What it adds to the team.</param>
public sealed record ScreenAthlete(string Id, string TemplateId, int Level, int Power);

/// <summary>How many tokens have been collected for somebody.</summary>
public sealed record TokenProgress(int Current, int Target)
{
    [JsonIgnore]
    public float Share => Target > 0 ? Math.Min(Current / (float)Target, 1f) : 1f;
}
