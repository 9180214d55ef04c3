using Client.Match;

namespace Client.Features.LineUp;

/// <summary>Who plays where in the next match.</summary>
public interface ILineUpModule
{
    /// <summary>False when the server has nothing to show; then there is no screen.</summary>
    Task<bool> LoadScene();

    void CloseScene();

    /// <summary>Makes room for another screen, or comes back.</summary>
    void SetSceneVisible(bool isVisible);

    /// <summary>A lesson can keep the player on the screen for a while.</summary>
    void SetBackButtonVisibility(bool isVisible);

    /// <summary>Shows who else could play at a place. Where nobody could, nothing happens.</summary>
    /// <param name="roleType">What one does there.</param>
    /// <param name="roleIndex">Counts the places of a role.</param>
    /// <param name="chosen">The template of whom the player had in mind, for whoever comes back.</param>
    Task ShowReplacePopup(AthleteRoleType roleType, int roleIndex, string? chosen = null);
}

public interface IRenderedAthleteProvider
{
    /// <summary>Shows one of the player's athletes in a frame.</summary>
    Task RequestRenderedAthlete(string athleteId, int viewId);
}

/// <summary>A screen on which the player can change who plays.</summary>
public interface IReplaceAthletePopupProvider : IRenderedAthleteProvider
{
    void CloseReplaceAthletePopup();

    /// <summary>Puts somebody into a place. What the panel offers stays until the server has agreed.</summary>
    Task ReplaceAthlete(BallerLineUpCardViewData place, LineUpSwapAthleteData candidate);
}

public interface ILineUpModuleInternal : IReplaceAthletePopupProvider
{
    void OnBackButtonPressed();

    /// <inheritdoc cref="ILineUpModule.ShowReplacePopup"/>
    Task ShowReplacePopup(AthleteRoleType roleType, int roleIndex, string? chosen = null);
}
