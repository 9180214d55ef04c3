using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Summary;

/// <summary>Hears what the player does and sees after a match.</summary>
public interface IMatchSummaryController
{
    /// <summary>The summary can be seen, and a new rank has been presented.</summary>
    void OnMatchSummaryProgressionFinished();

    /// <summary>All cards have shown what is new.</summary>
    void OnMatchSummaryActivationsFinished();

    void OnMatchSummaryRankUpStarted();

    void OnMatchSummaryTournamentsOpened();

    void OnSkillIntroCompleted();

    void OnSkillClaimCompleted();

    void OnSkillClaimRequested();

    void OnUpgradableAthleteShown();

    void OnUpgradeAthletePopupClosed();

    void OnPlayAgainPressed();

    void OnMatchSummaryDrillzClaimed();

    void OnMatchSummaryDrillzClaimStarted();

    void OnPlayAgainButtonLastResortTriggered();
}

[RegisteredAs<IMatchSummaryController>]
public sealed class MatchSummaryController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IMatchSummaryController>(modules), IMatchSummaryController
{
    public void OnMatchSummaryProgressionFinished() => CallEach(listener => listener.OnMatchSummaryProgressionFinished());

    public void OnMatchSummaryActivationsFinished() => CallEach(listener => listener.OnMatchSummaryActivationsFinished());

    public void OnMatchSummaryRankUpStarted() => CallEach(listener => listener.OnMatchSummaryRankUpStarted());

    public void OnMatchSummaryTournamentsOpened() => CallEach(listener => listener.OnMatchSummaryTournamentsOpened());

    public void OnSkillIntroCompleted() => CallEach(listener => listener.OnSkillIntroCompleted());

    public void OnSkillClaimCompleted() => CallEach(listener => listener.OnSkillClaimCompleted());

    public void OnSkillClaimRequested() => CallEach(listener => listener.OnSkillClaimRequested());

    public void OnUpgradableAthleteShown() => CallEach(listener => listener.OnUpgradableAthleteShown());

    public void OnUpgradeAthletePopupClosed() => CallEach(listener => listener.OnUpgradeAthletePopupClosed());

    public void OnPlayAgainPressed() => CallEach(listener => listener.OnPlayAgainPressed());

    public void OnMatchSummaryDrillzClaimed() => CallEach(listener => listener.OnMatchSummaryDrillzClaimed());

    public void OnMatchSummaryDrillzClaimStarted() => CallEach(listener => listener.OnMatchSummaryDrillzClaimStarted());

    public void OnPlayAgainButtonLastResortTriggered() => CallEach(listener => listener.OnPlayAgainButtonLastResortTriggered());
}
