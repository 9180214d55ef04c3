using System.Globalization;
using Client.Core;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Lobby;

/// <summary>Where the player chooses what to play for: the lobby, and the screen after a match.</summary>
public interface IBetChooser
{
    /// <summary>Steps on to the next bet.</summary>
    void ChangeBet(bool showPopup);

    void ChooseBet(int index);
}

/// <summary>Tells the bets on a screen which of them is chosen, and the server which new ones the player has seen.</summary>
public sealed class BetAnnouncer(BaseClient client)
{
    private readonly LobbyData _data = client.GetRecord<LobbyData>();

    /// <param name="screen">On which the bets stand.</param>
    /// <param name="showBetPopup">Whether to say what the new choice brings.</param>
    /// <param name="isFree">Whether the chosen one takes no energy now, whatever it costs.</param>
    /// <param name="skipsPractice">Whether no step leads to practice now.</param>
    public void Announce(Broadcaster screen, bool showBetPopup, bool isFree = false, bool skipsPractice = false)
    {
        var selected = new BetChoice(_data).Selected;
        screen.Broadcast(new UpdateBetVisualsEvent(
            selected.Difficulty,
            isFree ? 0 : selected.Energy,
            Math.Max(selected.Multiplier, 1),
            showBetPopup && selected.HasPopup,
            ShowNotification: _data.Bets.Any(bet => bet.IsNewNotification) && !_data.Bets.Any(bet => bet.IsNew),
            selected.FreeMatches,
            _data.Bets,
            _data.CurrentlySelectedBetIndex,
            skipsPractice));
    }

    /// <summary>Its badge goes.</summary>
    public void MarkSelectedAsSeen()
    {
        if (new BetChoice(_data).Selected is { IsNewNotification: true } selected)
        {
            selected.IsNewNotification = false;
            MarkAsSeen("bet", [selected]);
        }
    }

    public void MarkAsSeen(string itemType, IReadOnlyList<BetData> bets)
    {
        var ids = bets.Select(bet => bet.Multiplier.ToString(CultureInfo.InvariantCulture)).ToArray();
        var playerId = client.Modules.Get<ISessionModule>().GetPlayerID();
        client.Modules.Get<IServerModule>().Send(new ServerRequest(new MarkNewAsSeenPayloadData(playerId, itemType, ids))).Forget();
    }
}
