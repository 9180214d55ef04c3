namespace Client.Match.Presentation.Cutscenes;

/// <summary>Shows how the match ended.</summary>
public interface IMatchEndCutsceneModule
{
    Task Setup();

    /// <summary>Ends when the cutscene is hidden and the celebration cleaned up.</summary>
    Task PlayMatchEndCutscene();

    /// <summary>From now on the cutscene may be skipped.</summary>
    void OnSummaryLoaded();
}

/// <summary>The view only plays.</summary>
public interface IMatchEndCutsceneModuleInternal;

/// <summary>The summary is there to go on to.</summary>
public sealed record OnSummaryLoadedEvent;
