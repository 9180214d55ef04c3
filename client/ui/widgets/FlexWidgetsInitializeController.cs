using Client.Core;
using Client.Core.Controllers;

namespace Client.Ui.Widgets;

/// <summary>Sees every widget that has been loaded, and does something about those of its own kinds: their buttons, for example.</summary>
public interface IInitializeFlexWidgets
{
    void Initialize(FlexWidget widget);
}

[RegisteredAs<IInitializeFlexWidgets>]
public sealed class FlexWidgetsInitializeController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IInitializeFlexWidgets>(modules), IInitializeFlexWidgets
{
    public void Initialize(FlexWidget widget) => CallEach(module => module.Initialize(widget));
}
