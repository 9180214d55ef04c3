using Client.Features.Athletes;
using Scene.Objects;

namespace Client.Features.Versus;

/// <summary>The screen between the lobby and a match: an opponent is found, and both teams face each other.</summary>
public interface ITeamVsTeamModule
{
    /// <summary>Ends when the screen is there, with the player's side filled.</summary>
    Task Initialize();

    void ShowMatchmakingLoadingScreen(bool withSounds);

    Task ShowOpponentFoundAnimation(bool withSounds);

    /// <summary>Ends when both teams have been seen long enough, or when the player has.</summary>
    Task ShowTeamVsTeamScreen(Action? actionAtTransition, string homeAthleteTemplateId, string awayAthleteTemplateId);

    void HideTeamVsTeamScreen(bool isImmediate);

    /// <summary>From now on the screen may make way for the match.</summary>
    void AllowHide();

    Task WaitForTransitionHidden();
}

public interface ITeamVsTeamModuleInternal
{
    IAthleteUIRendererModule AthleteUIRendererModule { get; }

    /// <summary>Puts the card of a skill into a place. False for one without a card.</summary>
    Task<bool> ShowSkill(string actionId, SceneObject place);
}
