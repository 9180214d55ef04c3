using Client.Features.Athletes;

namespace Client.Features.Lobby.TeamVsTeam;

/// <summary>The screen between the lobby and a match: an opponent is found, and both teams face each other.</summary>
public interface ITeamVsTeamModule
{
    /// <summary>Ends when the screen is there, with the player's side filled.</summary>
    /// <param name="searchingText">What the player waits for, unless it is a rival.</param>
    Task Initialize(string? searchingText = null);

    void ShowMatchmakingLoadingScreen(bool withSounds);

    /// <summary>Ends when the rival has been seen, but not before it was clear that one was being looked for.</summary>
    Task ShowOpponentFoundAnimation(bool withSounds);

    /// <summary>Ends when both teams have been seen long enough, or when the player has.</summary>
    Task ShowTeamVsTeamScreen(Action? actionAtTransition, string homeAthleteTemplateId, string awayAthleteTemplateId);

    /// <inheritdoc cref="TeamVsTeamScreenCloseEvent"/>
    void HideTeamVsTeamScreen(bool isImmediate);

    /// <inheritdoc cref="AllowHideTVTEvent"/>
    void AllowHide();

    Task WaitForTransitionHidden();
}

public interface ITeamVsTeamModuleInternal
{
    IAthleteUIRendererModule AthleteUIRendererModule { get; }

    /// <summary>The screen is gone.</summary>
    void TransitionHiddenSuccessfully();
}
