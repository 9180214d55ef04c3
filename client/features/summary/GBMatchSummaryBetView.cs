using Client.Features.Lobby;

namespace Client.Features.Summary;

/// <summary>The same bet after a match. New ones are presented in the lobby.</summary>
public sealed class GBMatchSummaryBetView : BetView<IMatchSummaryModuleInternal>
{
    protected override int GetShownCost(UpdateBetVisualsEvent e) => e.FreeMatches is { Amount: > 0 } ? 0 : e.EnergyCost;
}
