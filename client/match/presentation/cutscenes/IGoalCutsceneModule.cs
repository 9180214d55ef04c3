using Client.Match.Bridge;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Shows who scored, or that the ball is out, while the match waits.</summary>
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

    /// <summary>Until it is disposed, the screen shows what it shows now.</summary>
    Task<IDisposable> KeepPicture();

    /// <summary>Gives the camera back to the match. A moment later there is a new view for the next goal.</summary>
    Task Cleanup();
}
