using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Plays a prepared scene over a running match.</summary>
public interface ICutsceneModule
{
    bool IsPlayingACutscene { get; }

    Task CurrentCutsceneTask { get; }

    /// <summary>Ends when the cutscene is gone. While another one plays, nothing happens.</summary>
    Task Play(string assetName);

    Task Preload(string assetName);
}

/// <summary>What a cutscene's selectors ask for.</summary>
public interface ICutsceneModuleInternal
{
    Camera MainCamera { get; }

    Camera UICamera { get; }

    /// <summary>An athlete who does not appear in the current cutscene yet.</summary>
    Task<SceneObject> GetRandomCoreActor(bool useSpecificTeamSide, TeamSide teamSide);

    Task<SceneObject> GetCoreActor(string templateId, TeamSide teamSide);

    Task<SceneObject> GetBallObject();

    void SetAthletesVisible(bool areVisible);
}
