using Client.Match;

namespace Client.Features.Lobby.LineUp;

/// <summary>Who plays where in the next match.</summary>
public interface ILineUpModule
{
    /// <summary>Asks the server who plays where and who could. False when it has nothing to show.</summary>
    Task<bool> HandleSceneRequest();

    /// <summary>Builds the screen from what the server has said. It is hidden until it is shown.</summary>
    Task LoadScene();

    void CloseScene();

    /// <summary>Makes room for another screen, or comes back.</summary>
    void SetSceneVisible(bool isVisible);

    /// <summary>A lesson can keep the player on the screen for a while.</summary>
    void SetBackButtonVisibility(bool isVisible);

    /// <summary>The athletes on the cards are made anew. Ends when they can be seen.</summary>
    Task RefreshAthleteModels();

    /// <summary>The cards tell what the server has said last.</summary>
    void RefreshAthletesData();
}

public interface ILineUpModuleInternal
{
    void OnBackButtonPressed();

    /// <summary>Shows all about an athlete.</summary>
    void OpenBallerScreen(string templateId);

    /// <summary>Shows who else could play at a place, if there is any.</summary>
    /// <param name="roleType">What one does there.</param>
    /// <param name="roleIndex">Counts the places of a role.</param>
    Task ShowReplacePopup(AthleteRoleType roleType, int roleIndex);
}

public interface IRenderedAthleteProvider
{
    /// <summary>Shows one of the player's athletes in a frame.</summary>
    Task RequestRenderedAthlete(string athleteId, int viewId);
}

/// <summary>A screen on which the player can change who plays.</summary>
public interface IReplaceAthletePopupProvider : IRenderedAthleteProvider
{
    /// <summary>Puts a reserve into a place. What the panel offers stays until the server has agreed.</summary>
    /// <returns>Whether it has.</returns>
    Task<bool> AssignAthleteToLineup(AthleteRoleType roleType, int roleIndex, string signature);

    /// <summary>The same for two of one role who change places.</summary>
    Task<bool> SwapAthletesInLineup(AthleteRoleType roleType, int roleIndex, int targetRoleIndex, string signature);

    void CloseReplaceAthletePopup();
}
