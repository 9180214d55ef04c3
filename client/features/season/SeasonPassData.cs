using System.Runtime.Serialization;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Rewards.PersonalOffer;
using Client.Server;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Features.Season;

/// <summary>The season as the server last described it: a widget each for the road, its bonus and the offer.</summary>
public sealed class SeasonPassData : BaseDataRecord
{
    public const string RootName = "SeasonPassRoot";
    public const string JsonName = "seasonPass";
    private const int WidgetAmountForInActiveSeasonPass = 1;

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<ServerWidgetData> _widgets = [];

    public SeasonData? SeasonData => PayloadAt(0)?.Read<SeasonData>();

    /// <summary>None between two seasons, and in one whose road just ends.</summary>
    public Bonus? Bonus => PayloadAt(1)?.Read<BonusPayload>()?.Bonus;

    /// <summary>The super pass.</summary>
    public OfferPayload? Offer => PayloadAt(2)?.Read<OfferPayload>();

    /// <summary>False between two seasons, when there is nothing to show.</summary>
    public bool IsOn => _widgets.Count > WidgetAmountForInActiveSeasonPass;

    public override string GetJSONName() => JsonName;

    /// <summary>A bonus has been claimed. It goes as long as the server has told no news.</summary>
    public void TakeBonus(string signature)
    {
        if (Bonus?.Claims is [{ Cta: [var first, ..] }, ..] && first.Signiature == signature)
        {
            PayloadAt(1)!.SelectToken("bonus.claims[0]")!.Remove();
        }
    }

    private JObject? PayloadAt(int index) => _widgets.ElementAtOrDefault(index)?.Payload;
}

public sealed class SeasonPassComponentsData : ComponentDataRecord
{
    public const string JsonName = "seasonPassComponents";

    public override string GetJSONName() => JsonName;
}

public sealed class SeasonPassComponentParser : BalanceParser
{
    protected override bool IsWhole(JObject components) => components["topBar"] is JObject && components["prompts"] is JArray;
}

public enum TrackStatus
{
    [EnumMember(Value = "claimed")]
    Claimed = 0,

    /// <summary>Ready to be claimed.</summary>
    [EnumMember(Value = "unclaimed")]
    Unclaimed = 1,

    [EnumMember(Value = "locked")]
    Locked = 2,

    /// <summary>Reached, but only for those who own the premium pass.</summary>
    [EnumMember(Value = "premium-locked")]
    PremiumLocked = 3,

    [EnumMember(Value = "in-progress")]
    InProgress = 4,
}

public sealed record SeasonData(Details Details, Progression Progression, List<RewardsTrack> RewardsTrack);

/// <param name="EndsAt">When the next one begins.</param>
/// <param name="IsNew">Whether the player has not seen this season yet.</param>
/// <param name="IsPurchasedNew">Whether the super pass has just been bought.</param>
/// <param name="IsPurchased">Whether the super pass of this season is the player's.</param>
/// <param name="Name">What the season is called.</param>
/// <param name="SeasonNumber">As the player reads it.</param>
/// <param name="Rank">The player's on the ladder.</param>
public sealed record Details(
    DateTime EndsAt, bool IsNew, bool IsPurchasedNew, bool IsPurchased, string? Name, int SeasonNumber, int Rank);

public sealed record Progression([property: JsonProperty("type")] Progression.Type ProgressionType, Level Level, Xp Xp)
{
    public enum Type
    {
        [EnumMember(Value = "season-pass")]
        SeasonPass = 0,

        /// <summary>The player is past the last level.</summary>
        [EnumMember(Value = "bonus")]
        Bonus = 1,
    }
}

/// <param name="Current">The last one that was reached; 0 before the first.</param>
/// <param name="Goal">The next one.</param>
public sealed record Level(int Current, int Goal);

/// <param name="Current">The player's points.</param>
/// <param name="Goal">How many the next level takes, or the next bonus.</param>
/// <param name="Max">How many the whole road takes.</param>
/// <param name="Previous">With how many points the current level began.</param>
public sealed record Xp(int Current, int Goal, int Max, int Previous);

/// <summary>One level of the road.</summary>
public sealed record RewardsTrack(FreePrizes FreePrizes, int Number, PremiumPrizes PremiumPrizes, string? Status);

/// <summary>What one side of a level offers. The first pack and the first signature count.</summary>
public abstract record Prizes(TrackStatus Status, Claim? Claim, List<PackedReward> Packs);

public sealed record FreePrizes(TrackStatus Status, Claim? Claim, List<PackedReward> Packs) : Prizes(Status, Claim, Packs);

public sealed record PremiumPrizes(TrackStatus Status, Claim? Claim, List<PackedReward> Packs) : Prizes(Status, Claim, Packs);

/// <param name="Cta">The first one's signature claims the prize.</param>
/// <param name="CtaExpiredAt">Until when it does.</param>
/// <param name="Source">What has brought the prize.</param>
/// <param name="SourceId">Which one of its kind.</param>
public sealed record Claim(List<CallToAction> Cta, long CtaExpiredAt, string? Source, string? SourceId);

public sealed record BonusPayload(Bonus? Bonus);

/// <summary>What waits behind the last level, again and again.</summary>
/// <param name="Packs">What it is.</param>
/// <param name="Status">As the server sees it: one that is under way can have been won before.</param>
/// <param name="Claims">One for each time that it was won and not collected.</param>
public sealed record Bonus(List<PackedReward> Packs, TrackStatus Status, List<BonusClaim>? Claims);

public sealed record BonusClaim(List<CallToAction> Cta);
