using Client.Core;
using Client.Features.Lobby;

namespace Client.Features.Summary;

/// <summary>What can be played after a match.</summary>
internal sealed class SummaryBets
{
    private readonly MatchSummaryData _data;
    private readonly Broadcaster _screen;
    private readonly BetChoice _choice;
    private readonly BetAnnouncer _announcer;

    public SummaryBets(BaseClient client, MatchSummaryData data, Broadcaster screen)
    {
        (_data, _screen, _announcer) = (data, screen, new BetAnnouncer(client));
        _choice = new BetChoice(client.GetRecord<LobbyData>(), () => Bets);
    }

    /// <summary>None when nothing is offered.</summary>
    public BetData? Selected => Bets.Count > 0 ? _choice.Selected : null;

    private List<BetData> Bets => _data.BetsWidget is [{ Payload.Bets: { } bets }, ..] ? bets : [];

    public void ChangeBet(bool showPopup)
    {
        if (Bets.Count > 0)
        {
            _choice.StepOn();
            UpdateBetVisuals(showPopup);
        }
    }

    public void UpdateBetVisuals(bool showBetPopup)
    {
        if (Bets.Count > 0)
        {
            _choice.Carry();
            _announcer.MarkAsSeen(_choice.Selected);
            BetAnnouncer.Announce(_screen, _choice.Selected, Bets, showBetPopup);
        }
    }
}
