using Client.Core;
using Client.Core.Controllers;

namespace Client.Match.Input;

/// <summary>The user has pressed a button of the match.</summary>
public interface IMatchInputController
{
    void OnInput(InputButtonType button);
}

[RegisteredAs<IMatchInputController>]
public sealed class MatchInputController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IMatchInputController>(modules), IMatchInputController
{
    public void OnInput(InputButtonType button) => CallEach(module => module.OnInput(button));
}
