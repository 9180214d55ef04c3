using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tournament;

/// <summary>What brings points, and for whoever is not in the cup yet, how many it takes to get in.</summary>
public sealed class GBPaytableTabView : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly Label _paytableMainTitle = null!;
    [ViewPart] private readonly Label _subtitlePaytableText = null!;
    [ViewPart] private readonly ViewItem _paytableRowTemplate = null!;

    public void Setup(Paytable paytable, Eligibility eligibility)
    {
        var missing = eligibility.Threshold - eligibility.EligibilityPoints;
        (_paytableMainTitle.Text, _subtitlePaytableText.Text) = eligibility.IsEligible
            ? ("get tournament points", "and win rewards")
            : ($"get <color=#FFEB04FF>{missing}</color> tournament points", "to join and win rewards");
        foreach (var (what, points) in paytable.Rows)
        {
            Add<GBPaytableRow>(_paytableRowTemplate).Initialize(what, points);
        }
    }
}

public sealed class GBPaytableRow : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly Label _leftSideText = null!;
    [ViewPart] private readonly Label _rightSideText = null!;

    public void Initialize(string what, int points) => (_leftSideText.Text, _rightSideText.Text) = (what, $"{points}");
}
