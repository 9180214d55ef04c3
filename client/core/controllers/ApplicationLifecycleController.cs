/*
 * Hands the pause flag to the listening modules within the caller's own call, which returns when
 * the last has finished or one of them has thrown.
 */
namespace Client.Core.Controllers;

/// <summary>The game was set aside or taken up again.</summary>
public interface IApplicationLifecycleController
{
    void OnApplicationPause(bool isPaused);
}

[RegisteredAs<IApplicationLifecycleController>]
public sealed class ApplicationLifecycleController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IApplicationLifecycleController>(modules), IApplicationLifecycleController
{
    public void OnApplicationPause(bool isPaused) => CallEach(module => module.OnApplicationPause(isPaused));
}
