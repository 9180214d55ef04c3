namespace Client.Match.Presentation.Cutscenes;

/// <summary>The moments at which the match stops and something is shown. Each has a place for the camera.</summary>
public enum TransitionCutsceneType
{
    GoalHome = 0,
    GoalAway = 1,
    OutHome = 2,
    OutAway = 3,
    WinHome = 4,
    WinAway = 5,
    Tie = 6,
}
