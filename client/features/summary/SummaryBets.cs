using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Summary;

/// <summary>What can be played after a match. It shares its choice with the lobby.</summary>
internal sealed class SummaryBets(BaseClient client, MatchSummaryData data, Broadcaster screen)
{
    private readonly LobbyData _lobbyData = client.GetRecord<LobbyData>();
    private readonly BetChoice _choice = new(client.GetRecord<LobbyData>());
    private readonly BetAnnouncer _announcer = new(client);

    /// <summary>None when nothing is offered.</summary>
    public BetData? Selected => _lobbyData.Bets.Count > 0 ? _choice.Selected : null;

    /// <param name="bets">Nothing when the lobby's offers still hold.</param>
    public void Offer(List<LobbyAvailableBetsData> bets)
    {
        data.BetsWidget = bets;
        if (bets is [{ Payload.Bets.Count: > 0 } offered, ..])
        {
            _lobbyData.Renew(offered);
        }

        if (_lobbyData is { CurrentlySelectedBetIndex: < 0, Bets.Count: > 0 })
        {
            _choice.Reset();
        }

        UpdateBetVisuals(showBetPopup: false);
    }

    public void ChangeBet(bool showPopup)
    {
        if (Selected is not null)
        {
            // Also to practice, and there it stops: whoever has just played may want to try something.
            _choice.StepOn();
            UpdateBetVisuals(showPopup);
        }
    }

    /// <summary>Steps on until it is that one.</summary>
    public void ChooseBet(int index)
    {
        for (var steps = _lobbyData.Bets.Count; steps > 0 && _lobbyData.CurrentlySelectedBetIndex != index; steps--)
        {
            ChangeBet(showPopup: (_lobbyData.CurrentlySelectedBetIndex + 1) % _lobbyData.Bets.Count == index);
        }
    }

    private void UpdateBetVisuals(bool showBetPopup)
    {
        if (_lobbyData.Bets.Count > 0)
        {
            // Fewer bets may be open than there were.
            _lobbyData.CurrentlySelectedBetIndex = Math.Min(_lobbyData.CurrentlySelectedBetIndex, _lobbyData.Bets.Count - 1);
            _announcer.MarkSelectedAsSeen();
            _announcer.Announce(screen, showBetPopup);
        }
    }
}
