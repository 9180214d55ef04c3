/*
 * Passes a request for an action on to the listening modules in turn; one that throws ends the
 * round and reaches the caller.
 */
namespace Client.Core.Controllers;

/// <summary>An action was asked for.</summary>
public interface IActionStateController
{
    void OnActionRequested();
}

[RegisteredAs<IActionStateController>]
public sealed class ActionStateController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IActionStateController>(modules), IActionStateController
{
    public void OnActionRequested() => CallEach(module => module.OnActionRequested());
}
