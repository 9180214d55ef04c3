using System.Globalization;
using Client.Core;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Lobby;

/// <summary>Tells a screen which bet is chosen, and the server which new ones the player has seen.</summary>
public sealed class BetAnnouncer(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IServerModule _server = null!;

    /// <param name="screen">On which the bet stands.</param>
    /// <param name="selected">The chosen one.</param>
    /// <param name="bets">All that there are.</param>
    /// <param name="showBetPopup">Whether to say what the new choice brings.</param>
    /// <param name="isFree">Whether it takes no energy now, whatever it costs.</param>
    public static void Announce(Broadcaster screen, BetData selected, IReadOnlyList<BetData> bets, bool showBetPopup, bool isFree = false) =>
        screen.Broadcast(new UpdateBetVisualsEvent(
            selected.Difficulty,
            isFree ? 0 : selected.Energy,
            Math.Max(selected.Multiplier, 1),
            showBetPopup,
            ShowNotification: bets.Any(bet => bet.IsNewNotification) && !bets.Any(bet => bet.IsNew),
            selected.FreeMatches,
            HasOthers: bets.Count > 1));

    /// <summary>Its badge goes.</summary>
    public void MarkAsSeen(BetData selected)
    {
        if (selected.IsNewNotification)
        {
            selected.IsNewNotification = false;
            MarkAsSeen("bet", [selected]);
        }
    }

    public void MarkAsSeen(string itemType, IReadOnlyList<BetData> bets)
    {
        var ids = bets.Select(bet => bet.Multiplier.ToString(CultureInfo.InvariantCulture)).ToArray();
        _server.Send(new ServerRequest(new MarkNewAsSeenPayloadData(_session.GetPlayerID(), itemType, ids))).Forget();
    }
}
