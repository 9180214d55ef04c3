using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Missions;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Season.Inbox;

/// <summary>What has brought a prize that waits.</summary>
internal enum InboxWidgetType
{
    /// <summary>Something that this client does not know.</summary>
    Undefined = 0,

    Drillz = 1,
    Quest = 2,
    Tournament = 3,
    SkillsPack = 4,
}

/// <summary>Finds the card for a prize that waits, and the words for what has brought it.</summary>
/// <param name="missionsLocalization">Knows what missions are called.</param>
/// <param name="clock">Tells how soon the prize goes.</param>
public sealed class InboxWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> missionsLocalization, TimeProvider clock)
    : IFlexWidgetMapper
{
    /// <summary>There is a card for each kind.</summary>
    private static readonly Dictionary<InboxWidgetType, string> Endings = new()
    {
        [InboxWidgetType.Drillz] = "_daily",
        [InboxWidgetType.Quest] = "_quest",
        [InboxWidgetType.Tournament] = "_tournament",
        [InboxWidgetType.SkillsPack] = "_skill_packs",
    };

    public bool CanMap(string? widgetType) => widgetType == InboxData.InboxMessageWidgetType;

    /// <returns>An empty slot for something that this client does not know.</returns>
    public WidgetData Map(ServerWidgetData serverData)
    {
        var message = serverData.Payload.Read<InboxMessagePayload>()!.Payload;
        var kind = KindOf(message);
        var secondsLeft = (message.ExpiresAt - clock.GetUtcNow().UtcDateTime).TotalSeconds;
        var widget = new WidgetData { Id = serverData.Id ?? string.Empty, Asset = AssetOf(serverData, kind) };
        widget.AddField(InboxData.ClaimSignatureId, message.Claim.Cta[0].Signiature);
        widget.AddField("expires_at", message.ExpiresAt);
        widget.AddField("expires_at_enabled", secondsLeft <= InboxData.SecondsLeftToShowExpirationFlag);
        if (kind is InboxWidgetType.Drillz or InboxWidgetType.Quest or InboxWidgetType.SkillsPack)
        {
            var mission = message.Mission!;
            widget.AddField("normal_mission_active", mission.Saga?.Chapter == 1);
            widget.AddField("pro_mission_active", mission.Saga?.Chapter == 2);
            widget.AddField("mission_description", Describe(mission.Progress));
        }
        else if (kind == InboxWidgetType.Tournament)
        {
            widget.AddField("tournament_source_type", message.SourceType);
            widget.AddField("tournament_place_number", message.Place);
            widget.AddField("tournament_place_ordinal", Utils.GetOrdinal(message.Place));
        }

        SetPacksData(widget, message.Packs);
        return widget;
    }

    private static string AssetOf(ServerWidgetData serverData, InboxWidgetType kind) =>
        Endings.TryGetValue(kind, out var ending) ? serverData.Asset + ending : InboxData.EmptySlotAsset;

    private static void SetPacksData(WidgetData widget, List<PackedReward> packs)
    {
        var wagered = packs.FindLast(pack => pack.IsWagered);
        var guaranteed = packs.FindLast(pack => pack.Type == RewardType.Currency && !pack.IsWagered);
        if (wagered?.GetCurrency(CurrencyType.Gem) is not null || wagered?.GetCurrency(CurrencyType.Blaze) is not null)
        {
            // A bet brings no more gems or tokens.
            (wagered, guaranteed) = (null, wagered);
        }

        if (wagered is not null)
        {
            foreach (var never in (ReadOnlySpan<string>)["Gems", "Blaze", "GemsAndEnergy", "GemsAndAthleteXP"])
            {
                widget.AddField($"HasWagered{never}", token: false);
            }
        }

        widget.AddRewards(packs, wagered, currency => wagered?.Currencies?.ContainsKey(currency) == true, guaranteed);
        widget.AddField("Packs", packs);
    }

    private static InboxWidgetType KindOf(Payload message) => message switch
    {
        { Type: "tournament" } => InboxWidgetType.Tournament,
        { Type: "mission", Mission.Type: "daily" or "pro_daily" } => InboxWidgetType.Drillz,
        { Type: "mission", Mission.Type: "quest" or "pro_quest" } => InboxWidgetType.Quest,
        { Type: "mission", Mission.Type: "skills-packs" } => InboxWidgetType.SkillsPack,
        _ => InboxWidgetType.Undefined,
    };

    private string Describe(Progress progress) =>
        missionsLocalization.GetValueOrDefault(progress.Type)?.Complete(progress.Target) ?? string.Empty;

    private sealed record InboxMessagePayload(string? Type, Payload Payload);

    /// <param name="Source">What has brought it.</param>
    /// <param name="SourceType">Which kind of cup has.</param>
    /// <param name="Claim">What it is claimed by.</param>
    /// <param name="ExpiresAt">Until when it waits.</param>
    /// <param name="Packs">What it is.</param>
    /// <param name="Type">"mission" or "tournament".</param>
    /// <param name="Mission">Which mission has brought it.</param>
    /// <param name="Place">Which place in a cup has brought it.</param>
    private sealed record Payload(
        string? Source,
        string? SourceType,
        Claim Claim,
        DateTime ExpiresAt,
        List<PackedReward> Packs,
        string Type,
        Mission? Mission,
        int Place);

    /// <param name="Saga">Where it stands in the story.</param>
    /// <param name="Type">Its kind.</param>
    /// <param name="Progress">What there was to do.</param>
    /// <param name="IsWagered">Whether the bet of a match counted for it.</param>
    private sealed record Mission(Saga? Saga, string Type, Progress Progress, bool IsWagered);

    /// <param name="Chapter">From 1. The second is for those who have done all of the first.</param>
    private sealed record Saga(int Chapter);

    /// <param name="Type">What was counted.</param>
    /// <param name="Target">How much of it there was to do.</param>
    private sealed record Progress(string Type, int Target);
}
