namespace Client.Match.Presentation.Cutscenes;

/// <summary>Shows how the match ended.</summary>
public interface IMatchEndCutsceneModule
{
    Task Setup();

    /// <summary>
    /// Ends when the cutscene is over and the celebration cleaned up. Its last picture stays until the next screen is revealed.
    /// </summary>
    Task PlayMatchEndCutscene();

    /// <summary>From now on the cutscene may be skipped.</summary>
    void OnSummaryLoaded();
}

public interface IMatchEndCutsceneModuleInternal
{
    void PrepareCamera(TransitionCutsceneType cutsceneType);

    /// <summary>Covers the screen until the next one is there, and lets go of the camera.</summary>
    Task CleanupCamera();

    void PlayCutsceneTieSoundBucket();

    void PlayCutsceneWinSoundBucket();
}
