using Client.Match.Bridge;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Celebrates goals between two kick-offs.</summary>
public interface IGoalCutsceneModule
{
    Task Setup();

    /// <summary>Ends when the cutscene is over or skipped.</summary>
    Task PlayGoalCutscene(AthleteModel scoredAthlete);
}

/// <summary>The view only plays.</summary>
public interface IGoalCutsceneModuleInternal;
