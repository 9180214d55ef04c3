using Client.Core.Records;
using Client.Features.Lobby;
using Client.Server;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;

namespace Client.Features.Season.Inbox;

/// <summary>What waits for the player, as the server last described it.</summary>
public sealed class InboxData : BaseDataRecord
{
    public const string JsonName = "inbox";
    public const string InboxSceneAsset = "inbox_scene";
    public const string EmptySlotAsset = "inbox_empty_slot";
    public const string InboxOpenWidgetType = "inbox_status";
    public const string InboxMessageWidgetType = "claim_inbox_prize";
    public const string InboxRoomIDField = "room_id";
    public const string ClaimSignatureId = "claim_signature";

    /// <summary>From then on a prize says when it goes.</summary>
    public const int SecondsLeftToShowExpirationFlag = 5 * 24 * 60 * 60;

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    /// <summary>The screen is there, or about to be.</summary>
    [JsonIgnore]
    public bool IsOpen { get; set; }

    /// <summary>How many prizes wait, also of kinds that only a newer client can show.</summary>
    [JsonIgnore]
    public int AmountOfWidgetsInScreen { get; set; }

    /// <summary>Until its card has gone, nothing else can be claimed.</summary>
    [JsonIgnore]
    public bool IsClaimingReward { get; set; }

    public override string GetJSONName() => JsonName;
}

public sealed class InboxComponentData : ComponentDataRecord
{
    public override string GetJSONName() => "inbox_components";
}

public sealed class InboxComponentParser() : ComponentParser(
    new Dictionary<string, Type> { ["inboxSceneTopBar"] = typeof(InboxTopBarData) }, "topBar");

public sealed class InboxTopBarData : TopBarData;
