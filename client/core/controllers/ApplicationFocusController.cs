/*
 * Tells the listening modules, in order of registration, whether the window has focus; the flag is
 * not stored, so a listener that needs it later keeps it.
 */
namespace Client.Core.Controllers;

/// <summary>The window gained or lost the player's attention.</summary>
public interface IApplicationFocusController
{
    void OnApplicationFocus(bool hasFocus);
}

[RegisteredAs<IApplicationFocusController>]
public sealed class ApplicationFocusController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IApplicationFocusController>(modules), IApplicationFocusController
{
    public void OnApplicationFocus(bool hasFocus) => CallEach(module => module.OnApplicationFocus(hasFocus));
}
