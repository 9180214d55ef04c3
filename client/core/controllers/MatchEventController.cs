namespace Client.Core.Controllers;

/// <summary>The game server has taken note of something that happened in a match.</summary>
public interface IMatchEventController
{
    void OnEventCommitted(string type);
}

[RegisteredAs<IMatchEventController>]
public sealed class MatchEventController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IMatchEventController>(modules), IMatchEventController
{
    public void OnEventCommitted(string type) => CallEach(module => module.OnEventCommitted(type));
}
