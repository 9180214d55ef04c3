/*
 * Brings modules to life in two ways: OnInit runs through them one by one and stops at a failure,
 * while GameLoadedAndInitialised starts them all before awaiting any.
 */
namespace Client.Core.Controllers;

/// <summary>The two steps in which every module comes to life.</summary>
public interface IAppStateController
{
    void OnInit();

    Task GameLoadedAndInitialised();
}

[RegisteredAs<IAppStateController>]
public sealed class AppEventsController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IAppStateController>(modules), IAppStateController
{
    public void OnInit() => CallEach(module => module.OnInit());

    public Task GameLoadedAndInitialised() => CallTogether(module => module.GameLoadedAndInitialised());
}
