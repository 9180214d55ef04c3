namespace Client.Core.Controllers;

/// <summary>A debug panel asks all modules for their entries.</summary>
public interface IDebugController
{
    Task OnDebugInitAsync();
}

/// <summary>Belongs to <see cref="Debugging.DebugService"/>. Without a panel it is not registered either.</summary>
public sealed class DebugController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IDebugController>(modules), IDebugController
{
    public Task OnDebugInitAsync() => CallInTurn(module => module.OnDebugInitAsync());
}
