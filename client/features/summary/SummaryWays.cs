using Client.Core.Flows;
using Client.Features.Tournament;
using Client.Features.Upgrades;

namespace Client.Features.Summary;

/// <summary>Screens that open from the summary and lead back to it.</summary>
internal enum SummaryButtons
{
    Tournament = 0,
    BallerUpgrades = 1,
}

/// <summary>What lies behind each of these buttons. A button without a way is not shown.</summary>
internal static class SummaryWays
{
    public static readonly IReadOnlyDictionary<SummaryButtons, Func<IFlowFactory, SequenceFlow>> Flows =
        new Dictionary<SummaryButtons, Func<IFlowFactory, SequenceFlow>>
        {
            [SummaryButtons.Tournament] = flows => flows.Create<OpenTournamentFromMatchSummaryFlow>(),
            [SummaryButtons.BallerUpgrades] = flows => flows.Create<OpenBallerUpgradesFromUpgradesWidgetFlow>(),
        };
}
