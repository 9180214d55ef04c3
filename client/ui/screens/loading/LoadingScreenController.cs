using Client.Core;
using Client.Core.Controllers;

namespace Client.Ui.Screens.Loading;

/// <summary>Waits for the moment at which the player sees the game again.</summary>
public interface ILoadingScreenController
{
    void OnLoadingScreenClosed();
}

[RegisteredAs<ILoadingScreenController>]
public sealed class LoadingScreenController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<ILoadingScreenController>(modules), ILoadingScreenController
{
    public void OnLoadingScreenClosed() => CallEach(module => module.OnLoadingScreenClosed());
}
