using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Server;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;

namespace Client.Features.Ballers;

/// <summary>The athletes of the game in the order of the screen.</summary>
public sealed class BallersCollectionDataRecord : BaseDataRecord
{
    public const string BallersCollectionScene = "manageTeam";
    public const string BallersCollectionAsset = "BallersCollectionRoot";
    public const string BallersRarityToColorsAsset = "BallersCollectionRarityColors";
    public const string OwnedBallersScreenAsset = "OwnedBallerScreen";
    public const string InProgressBallersScreenAsset = "InProgressBallerScreen";
    public const string LockedBallersScreenAsset = "LockedBallerScreen";
    public const string UpgradeSkillPopupAsset = "view_upgrade_skill";
    public const string EquipSkillPopupAsset = "view_equip_skill";

    /// <summary>The popup that offers more gems when there are too few.</summary>
    public const string GetMoreGemsPopupSpotlightId = "baller_screen_more_gems";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> BallerWidgets { get; private set; } = [];

    [JsonIgnore]
    public BallersCollectionRarityColorsSO BallersRarityToColors { get; set; } = null!;

    /// <summary>Who stands at each place of the row, so that the arrows can go through them; none where tokens wait.</summary>
    [JsonIgnore]
    public IReadOnlyList<string?> TemplateIds { get; set; } = [];

    /// <summary>Whose screen was seen last, and so who is in the middle of the row; empty for the athlete who joins next.</summary>
    [JsonIgnore]
    public string CurrentBallerScreenTemplateId { get; set; } = string.Empty;

    /// <summary>The athlete on that screen, as the server last described them.</summary>
    [JsonIgnore]
    public BallerScreenData? OpenedBallerScreenData { get; set; }

    /// <summary>That screen, as the frame in which the athlete stands.</summary>
    [JsonIgnore]
    public int BallerRootInstanceId { get; set; }

    /// <summary>Who stands there.</summary>
    [JsonIgnore]
    public string? BallerScreenAthleteId { get; set; }

    /// <summary>Where the back button of that screen leads.</summary>
    [JsonIgnore]
    public SequenceFlow? BackButtonFlow { get; set; }

    /// <summary>None when no skin is on offer.</summary>
    [JsonIgnore]
    public string? OpenedSkinOfferSkinId { get; set; }

    /// <summary>Where the open screen sells gems when there are too few for an athlete or a skin.</summary>
    [JsonIgnore]
    public IFlexPlaceholder? OffersGemPlaceholder { get; set; }

    /// <summary>Whether it has done so.</summary>
    [JsonIgnore]
    public bool IsNotEnoughGemsOpen { get; set; }

    /// <summary>Ends when the player has seen whom they have bought last.</summary>
    [JsonIgnore]
    public TaskCompletionSource? ClaimBallerTcs { get; set; }

    public override string GetJSONName() => BallersCollectionScene;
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
        ["balanceBar"] = typeof(BallersCollectionBalanceComponentData),
        ["showAthletesUpgrades"] = typeof(ShowAthleteUpgradesComponentData),
    },
    "topBar.balance",
    "topBar.showAthletesUpgrades");

public sealed class BallersCollectionBalanceComponentData : ComponentData, IBalance
{
    public Currency? Gems { get; set; }

    public Currency? Stars { get; set; }

    Currency? IBalance.Energy => null;
}

public sealed class ShowAthleteUpgradesComponentData : ComponentData
{
    /// <summary>Whether anybody can be made better now.</summary>
    public bool IsAvailable { get; init; }
}

/// <param name="Id">Of the player's own athlete; empty for others.</param>
/// <param name="TemplateId">Who it is.</param>
/// <param name="Level">How far it has come.</param>
public sealed record Athlete(string Id, string TemplateId, int Level)
{
    /// <summary>What the client knows besides, once the athlete's screen has been loaded.</summary>
    [JsonIgnore]
    public AthleteMetaData? AthleteMetaData { get; set; }
}

/// <summary>How many tokens have been collected for an athlete.</summary>
public sealed record TokenProgress(int Current, int Target)
{
    [JsonIgnore]
    public float Share => Target > 0 ? Math.Min(Current / (float)Target, 1f) : 1f;
}
