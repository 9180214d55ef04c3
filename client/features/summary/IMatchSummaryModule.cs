namespace Client.Features.Summary;

/// <summary>What a match has brought the player, and the way to the next one.</summary>
public interface IMatchSummaryModule
{
    /// <summary>From the end of a match until the player goes on.</summary>
    bool IsMatchSummaryOpen { get; }

    /// <summary>Keeps whether the player is to be told to tap for what comes next. No view does.</summary>
    void SetShouldShowTapToContinueButton(bool shouldShow);

    /// <summary>
    /// Tells the server that the match is over and fetches what came of it. Ends at once after <see cref="SkipMatchSummary"/>.
    /// </summary>
    Task PrepareMatchSummary();

    /// <summary>A match that the player has left has no summary.</summary>
    void SkipMatchSummary();

    /// <summary>Plays the next match for the chosen bet.</summary>
    Task PlayAgain();

    void CloseMatchSummary();

    /// <summary>Makes room for a screen that lies over the summary, or comes back from it.</summary>
    void SetSceneVisibility(bool isVisible);

    /// <summary>Shows who could get better, or takes that card away.</summary>
    void SetUpgradesReadyWidgetVisibility(bool isVisible);

    void SetSkillzPackWidgetVisibility(bool isVisible);
}

public interface IMatchSummaryModuleInternal
{
    void BackToLobby();

    Task PlayAgain();

    /// <summary>The button had to be shown while something else was still going on.</summary>
    void OnPlayButtonLastResortTriggered();

    /// <summary>Steps on to the next bet.</summary>
    void ChangeBet(bool showPopup);
}
