using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Lobby;

/// <summary>Hears which of the server's scenes come and go.</summary>
public interface ISceneController
{
    void OnSceneRequested(string scene)
    {
    }

    void OnSceneLoaded(string scene)
    {
    }

    void OnSceneClosed(string scene)
    {
    }
}

[RegisteredAs<ISceneController>]
public sealed class SceneController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<ISceneController>(modules), ISceneController
{
    public void OnSceneRequested(string scene) => CallEach(listener => listener.OnSceneRequested(scene));

    public void OnSceneLoaded(string scene) => CallEach(listener => listener.OnSceneLoaded(scene));

    public void OnSceneClosed(string scene) => CallEach(listener => listener.OnSceneClosed(scene));
}
