using Client.Features.Lobby;
using Client.Server;

namespace Client.Features.Summary;

/// <summary>Finds what belongs together among the widgets that the server sends after a match.</summary>
internal sealed class SummaryWidgets(IReadOnlyList<ServerWidgetData> widgets)
{
    public ServerWidgetData? RankProgression => Find("rank_progression");

    /// <summary>What can be played next.</summary>
    public BetsPayload? Bets => widgets
        .FirstOrDefault(widget => TypeOf(widget).Contains("bet", StringComparison.Ordinal))?.Payload.ToObject<BetsPayload>();

    private static string TypeOf(ServerWidgetData widget) => (string?)widget.Payload["type"] ?? string.Empty;

    /// <summary>The last one counts.</summary>
    private ServerWidgetData? Find(string type) => widgets.LastOrDefault(widget => TypeOf(widget) == type);
}
