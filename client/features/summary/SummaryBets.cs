using Client.Core;
using Client.Features.Lobby;
using Client.Features.Lobby.Inventory;

namespace Client.Features.Summary;

/// <summary>What can be played after a match. It shares its choice with the lobby.</summary>
internal sealed class SummaryBets(BaseClient client, MatchSummaryData data, Broadcaster screen)
{
    private readonly LobbyData _lobbyData = client.GetRecord<LobbyData>();
    private readonly BetChoice _choice = new(client.GetRecord<LobbyData>());
    private readonly BetAnnouncer _announcer = new(client);
    private readonly IPlayerInventoryModule _inventory = client.Modules.Get<IPlayerInventoryModule>();

    /// <summary>None when nothing is offered.</summary>
    public BetData? Selected => _lobbyData.Bets.Count > 0 ? _choice.Selected : null;

    /// <param name="bets">Nothing when the lobby's offers still hold.</param>
    public void Offer(List<LobbyAvailableBetsData> bets)
    {
        data.BetsWidget = bets;
        if (bets is [{ Payload.Bets: [_, ..] and var open } offered, ..])
        {
            _lobbyData.Renew(offered);
            _lobbyData.CurrentlySelectedBetIndex = Math.Min(_lobbyData.CurrentlySelectedBetIndex, open.Count - 1);
        }

        Renew();
    }

    /// <summary>Whoever has come by energy meanwhile need not practise.</summary>
    public void Renew()
    {
        if (Selected is not null)
        {
            _choice.Renew((int)_inventory.GetInventoryItemAmount(InventoryItemType.Energy));
            UpdateBetVisuals(showBetPopup: false);
        }
    }

    public void ChangeBet(bool showPopup)
    {
        if (Selected is not null)
        {
            // Also to practice: whoever has just played may want to try something.
            _choice.StepOn();
            UpdateBetVisuals(showPopup);
        }
    }

    public void ChooseBet(int index)
    {
        _choice.Choose(index);
        UpdateBetVisuals(showBetPopup: true);
    }

    private void UpdateBetVisuals(bool showBetPopup) => _announcer.Announce(screen, showBetPopup);
}
