using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Missions;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Season.Inbox;

/// <summary>Finds the card for a prize that waits, and the words for what has brought it.</summary>
/// <param name="missions">Knows what missions are called.</param>
/// <param name="clock">Tells how soon the prize goes.</param>
internal sealed class InboxWidgetMapper(MissionData missions, TimeProvider clock) : IFlexWidgetMapper
{
    private const int ProChapter = 2;

    public bool CanMap(string? widgetType) => widgetType == InboxData.InboxMessageWidgetType;

    /// <returns>None for something that this client does not know, and for what cannot be claimed.</returns>
    public WidgetData? Map(ServerWidgetData serverData)
    {
        var message = serverData.Payload.Read<InboxMessagePayload>()!.Payload;
        if (EndingOf(message) is not { } ending || message.Claim.Signature is not { } signature)
        {
            return null;
        }

        var secondsLeft = (message.ExpiresAt - clock.GetUtcNow().UtcDateTime).TotalSeconds;
        var widget = new WidgetData { Id = serverData.Id ?? string.Empty, Asset = serverData.Asset + ending };
        widget.AddField(InboxData.ClaimSignatureId, signature);
        widget.AddField("expires_at", message.ExpiresAt);
        widget.AddField("expires_at_enabled", secondsLeft <= InboxData.SecondsLeftToShowExpirationFlag);
        if (message.Mission is { } mission)
        {
            widget.AddField("pro_mission_active", mission.Saga?.Chapter == ProChapter);
            widget.AddField("mission_description", Describe(mission.Progress));
        }
        else
        {
            widget.AddField("tournament_place", $"{message.Place}{Utils.GetOrdinal(message.Place)}");
        }

        widget.AddField(InboxData.PacksId, PackedReward.Sort(message.Packs));
        return widget;
    }

    /// <summary>There is a card for each kind.</summary>
    private static string? EndingOf(Payload message) => message switch
    {
        { Type: "tournament" } => "_tournament",
        { Mission.Type: "daily" or "pro_daily" } => "_daily",
        { Mission.Type: "quest" or "pro_quest" } => "_quest",
        { Mission.Type: "season" } => "_season",
        { Mission.Type: "skills-packs" } => "_skill_packs",
        _ => null,
    };

    private string Describe(Progress progress) =>
        missions.GoodLocalization.GetDictionary().GetValueOrDefault(progress.Type)?.Complete(progress.Target) ?? string.Empty;

    private sealed record InboxMessagePayload(Payload Payload);

    /// <param name="Claim">What it is claimed by.</param>
    /// <param name="ExpiresAt">Until when it waits.</param>
    /// <param name="Packs">What it is.</param>
    /// <param name="Type">"mission" or "tournament".</param>
    /// <param name="Mission">Which mission has brought it.</param>
    /// <param name="Place">Which place in a cup has brought it.</param>
    private sealed record Payload(Claim Claim, DateTime ExpiresAt, List<PackedReward> Packs, string Type, Mission? Mission, int Place);

    private sealed record Mission(Saga? Saga, string Type, Progress Progress);

    /// <param name="Chapter">From 1. The second is for those who have done all of the first.</param>
    private sealed record Saga(int Chapter);

    /// <param name="Type">What was counted.</param>
    /// <param name="Target">How much of it there was to do.</param>
    private sealed record Progress(string Type, int Target);
}
