using Client.Match.Bridge;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Stops the match for a moment after a goal, and tells of a ball that is out.</summary>
public interface IGoalCutsceneModule
{
    Task Setup();

    /// <summary>Ends when the cutscene is over or skipped.</summary>
    Task PlayGoalCutscene(AthleteModel scoredAthlete);

    Task PlayOutCutscene(TeamSide lastAthleteSide);
}

public interface IGoalCutsceneModuleInternal
{
    void PlayOriginVoiceLine();

    void PrepareCamera(TransitionCutsceneType cutsceneType);

    /// <summary>Covers the screen and gives the camera back to the match, which shows itself when everybody is in place.</summary>
    Task Cleanup();
}
