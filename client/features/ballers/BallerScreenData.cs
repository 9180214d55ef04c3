using System.Runtime.Serialization;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Ballers;

public sealed class AthleteSceneDataRecord : BaseDataRecord
{
    public const string JsonName = "athleteScene";

    /// <summary>Seconds in which the words about the athlete appear.</summary>
    public const float AthleteInfoFadeTime = 0.2f;

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    /// <summary>Read anew at each call.</summary>
    [JsonIgnore]
    public BallerScreenData? Baller => Widgets is [{ Payload: var payload }, ..] ? payload.Read<BallerScreenData>() : null;

    public override string GetJSONName() => JsonName;
}

public enum BallerScreenType
{
    [EnumMember(Value = "upgrade_athlete")]
    Owned = 0,

    /// <summary>Joins the team next.</summary>
    [EnumMember(Value = "preview_athlete_unlock")]
    InProgress = 1,

    [EnumMember(Value = "preview_locked_athlete")]
    Locked = 2,
}

/// <summary>Everything about one athlete, as the server describes it.</summary>
public sealed record BallerScreenData(
    BallerScreenType Type,
    [property: JsonRequired] Athlete Athlete,
    [property: JsonRequired] Attributes Attributes,
    List<Skill>? Skills,
    int UnlockRank,
    TokenProgress? TokenProgress,
    int UnlockPrice,
    List<CallToAction>? Cta,
    List<SkinSlotData>? Skins,
    [property: JsonProperty("assignToLineup")] AvailableAthlete? AvailableAthlete,
    BallerUpgrade? Upgrade);

/// <param name="Current">Now.</param>
/// <param name="Next">After the next level; none on the highest.</param>
/// <param name="Max">On the highest level.</param>
public sealed record Attributes([property: JsonRequired] TrainablesData Current, TrainablesData? Next, TrainablesData? Max);

/// <summary>The next level of an athlete.</summary>
public sealed record BallerUpgrade(
    [property: JsonProperty("status")] BallerUpgrade.Status UpgradeStatus,
    int? NextLevel,
    Cost? Cost,
    List<CallToAction>? Cta,
    float? CtaExpiredAt)
{
    public List<CallToAction> Cta { get; } = Cta ?? [];

    public enum Status
    {
        [EnumMember(Value = "available")]
        Available = 0,

        /// <summary>Stars are missing.</summary>
        [EnumMember(Value = "unavailable")]
        UnAvailable = 1,

        /// <summary>There is no higher level.</summary>
        [EnumMember(Value = "upgraded")]
        Upgraded = 2,
    }
}

public sealed record Cost([property: JsonProperty("athlete_xp")] AthleteXP? AthleteXP);

public sealed record AthleteXP(string? Currency, int Amount, string? Provider);

/// <summary>Whose place in the team the athlete can take.</summary>
public sealed record AvailableAthlete(CtaDetails Assign, Athlete Athlete);

public sealed record CtaDetails(List<CallToAction> Cta, long? CtaExpiredAt);

public enum SkinState
{
    [EnumMember(Value = "locked")]
    Locked = 0,

    [EnumMember(Value = "purchasable")]
    Purchasable = 1,

    [EnumMember(Value = "owned")]
    Owned = 2,

    [EnumMember(Value = "equipped")]
    Equipped = 3,

    /// <summary>Only for those who have the athlete.</summary>
    [EnumMember(Value = "athlete-locked")]
    AthleteLocked = 4,
}

public sealed record SkinSlotData(
    [property: JsonProperty("status")] SkinState State,
    [property: JsonProperty("skin", Required = Required.Always)] ScreenSkinData SkinData,
    SkinAction? Unlock,
    SkinAction? Equip);

/// <summary>Buys a skin or puts it on.</summary>
public sealed record SkinAction(List<CallToAction>? Cta);

/// <param name="Id">None for the athlete's own look.</param>
/// <param name="GemPrice">What it costs.</param>
/// <param name="UnlockAtRank">From which rank on it can be bought.</param>
public sealed record ScreenSkinData(string? Id, [property: JsonProperty("unlockPrice")] int GemPrice, int UnlockAtRank);
