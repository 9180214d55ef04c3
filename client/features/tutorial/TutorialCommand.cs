namespace Client.Features.Tutorial;

/// <summary>What a lesson can do in the player's place, or allow and forbid.</summary>
public enum TutorialCommand
{
    None = 0,
    CompleteTutorialTag = 1,
    ManagedTeamOpenLobby = 3,
    OpenPlayerIdentity = 5,
    RanksToLobbyFlow = 6,
    CompleteRanksTransitionTutorial = 7,
    CompleteManageTeamHighlightTutorial = 8,
    JumpToHighestBetField = 9,
    PlayNextMatchFromEndMatchSummary = 10,
    HideLineupBackButton = 11,
    ShowLineupBackButton = 12,
    HideSettingsButton = 13,
    ShowSettingsButton = 14,
    OpenControlsOverlay = 15,
    ReturnFromLegendToSummary = 16,
    AllowAthleteScreen = 17,
    ForbidAthleteScreen = 18,
    AllowLoadingScreens = 19,
    ForbidLoadingScreens = 20,
}
