using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Summary;

/// <summary>What can be played after a match. It shares its choice with the lobby.</summary>
internal sealed class SummaryBets(BaseClient client, MatchSummaryData data, Broadcaster screen)
{
    private readonly LobbyData _lobbyData = client.GetRecord<LobbyData>();
    private readonly BetAnnouncer _announcer = new(client);

    /// <summary>None when nothing is offered.</summary>
    public BetData? Selected => Bets.ElementAtOrDefault(_lobbyData.CurrentlySelectedBetIndex);

    private List<BetData> Bets => data.BetsWidget is [{ Payload.Bets: { } bets }, ..] ? bets : [];

    public void ChangeBet(bool showPopup)
    {
        if (Bets.Count > 0)
        {
            (_lobbyData.CurrentlySelectedBetIndex, _lobbyData.IsBetChosen) = ((_lobbyData.CurrentlySelectedBetIndex + 1) % Bets.Count, true);
            UpdateBetVisuals(showPopup);
        }
    }

    public void UpdateBetVisuals(bool showBetPopup)
    {
        if (Bets.Count == 0)
        {
            return;
        }

        // Whoever has never been in the lobby has chosen none: the server proposes one. And fewer may be open than there were.
        var index = _lobbyData.CurrentlySelectedBetIndex;
        _lobbyData.CurrentlySelectedBetIndex =
            index < 0 ? Math.Max(Bets.FindIndex(bet => bet.IsSelected), 0) : Math.Min(index, Bets.Count - 1);
        _announcer.MarkAsSeen(Selected!);
        BetAnnouncer.Announce(screen, Selected!, Bets, showBetPopup);
    }
}
