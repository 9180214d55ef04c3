using System.Text;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Server;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;

namespace Client.Features.Rewards.Shop;

/// <summary>Everything that can be bought, in the order of the shop's row, and what the last purchase has brought.</summary>
public sealed class ShopData : BaseDataRecord
{
    public const string JsonName = "gameStore";
    public const string ShopPath = "Shop Scene";

    public bool IsOpen { get; set; }

    public string LoadingMessage { get; } = "PAYMENT IN PROCESS";

    /// <summary>Where to report payments without goods. Without it, they only stand in the crash log.</summary>
    public string? SupportTicketURL { get; private set; }

    /// <summary>For so many seconds the start waits for the store to tell what was paid for.</summary>
    public float RecoverTimeout { get; } = 10f;

    /// <summary>For how many seconds a server in trouble is asked for the goods of a payment.</summary>
    public float ValidateTimeout { get; } = 20f;

    /// <summary>So long it is left alone after the first question, and each time twice as long.</summary>
    public float ValidateFirstInterval { get; } = 2f;

    /// <summary>Their own authorization also keeps the player's session from a desk that is none of the game server's.</summary>
    public Dictionary<string, string> SupportTicketHeaders { get; } = new() { ["Content-Type"] = "application/json" };

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets
    {
        get;
        private set
        {
            ParsedWidgets = value.ConvertAll(widget => widget.Payload.Read<ShopWidgetPayload>()!);
            foreach (var (widget, parsed) in value.Zip(ParsedWidgets))
            {
                parsed.Name = widget.Asset ?? string.Empty;
            }

            field = value;
        }
    } = [];

    /// <summary>One for each of the <see cref="Widgets"/>.</summary>
    public List<ShopWidgetPayload> ParsedWidgets { get; private set; } = [];

    /// <summary>What the server knows a new purchase by.</summary>
    [JsonProperty("id")]
    public string? PurchaseId { get; private set; }

    /// <summary>None when the last purchase has brought nothing that could be shown.</summary>
    [JsonProperty("packs", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public PackedReward[]? RewardedPacks { get; set; }

    /// <summary>In seconds, so that what has just been bought is seen to arrive before the shelves change.</summary>
    public float DelayUntilEnergyUpdate { get; } = 0.3f;

    /// <summary>Where the shop's back button leads.</summary>
    public SequenceFlow? BackFlow { get; set; }

    /// <summary>Under any of these names an answer to a purchase brings the goods.</summary>
    public override IReadOnlyList<string> JsonAliases => ["shopScene", "purchasedItems"];

    public override string GetJSONName() => JsonName;

    /// <param name="desk">With its credential, as "https://user:password@desk.example/tickets".</param>
    public void SetSupportDesk(Uri desk)
    {
        SupportTicketURL = desk.GetComponents(UriComponents.AbsoluteUri & ~UriComponents.UserInfo, UriFormat.UriEscaped);
        var credential = Convert.ToBase64String(Encoding.UTF8.GetBytes(Uri.UnescapeDataString(desk.UserInfo)));
        SupportTicketHeaders["Authorization"] = $"Basic {credential}";
    }
}

public sealed class ShopComponentData : ComponentDataRecord
{
    public override string GetJSONName() => "shop_components";
}

/// <summary>All that stands at a fixed place in the shop.</summary>
public sealed class ShopTopBarData : TopBarData;

public sealed class ShopComponentParser() : ComponentParser(
    new Dictionary<string, Type> { ["gameStoreTopBar"] = typeof(ShopTopBarData) }, "topBar");
