namespace Client.Match.Presentation.Cutscenes;

/// <summary>Shows how the match ended.</summary>
public interface IMatchEndCutsceneModule
{
    Task Setup();

    /// <summary>Makes the figures that the cutscene shows. That takes a moment, in which the screen has to show something else.</summary>
    Task PrepareActors();

    /// <summary>Ends when the cutscene is over and the celebration cleaned up.</summary>
    Task PlayMatchEndCutscene();

    /// <summary>From now on the cutscene may be skipped.</summary>
    void OnSummaryLoaded();
}

public interface IMatchEndCutsceneModuleInternal
{
    void PrepareCamera(TransitionCutsceneType cutsceneType);

    void CleanupCamera();

    /// <summary>Until it is disposed, the screen shows what it shows now.</summary>
    Task<IDisposable> KeepPicture();

    void PlayCutsceneTieSoundBucket();

    void PlayCutsceneWinSoundBucket();
}
