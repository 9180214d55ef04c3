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

    /// <summary>What the player sees stays until everybody is in place behind it. Once this has ended, they can be.</summary>
    Task KeepPicture();

    /// <summary>Gives the camera back to the match. A moment later there is a new view for the next goal.</summary>
    Task Cleanup();
}
