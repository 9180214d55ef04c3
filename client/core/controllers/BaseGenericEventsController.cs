namespace Client.Core.Controllers;

/// <summary>
/// Passes one call on to every module that implements <typeparamref name="TListener"/>, in the order in which modules are registered.
/// Caller and listeners need not know each other.
/// </summary>
public abstract class BaseGenericEventsController<TListener> : BaseEventsController
    where TListener : class
{
    // Fixed here: a module that takes over a role later is not called in its place.
    private readonly List<TListener> _controllableModules;

    protected BaseGenericEventsController(InterfaceDictionary<BaseModule> modules)
    {
        if (!typeof(TListener).IsInterface)
        {
            throw new ArgumentException("Generic type of event executer must be an interface");
        }

        _controllableModules = [.. modules.Distinct.OfType<TListener>()];
    }

    protected IReadOnlyList<TListener> Listeners => _controllableModules;

    /// <summary>At once; a failure keeps the call from those that follow.</summary>
    protected void CallEach(Action<TListener> call) => _controllableModules.ForEach(call);

    /// <summary>One after another, each to its end; a failure keeps the call from those that follow.</summary>
    protected async Task CallInTurn(Func<TListener, Task> call)
    {
        foreach (var listener in _controllableModules)
        {
            await call(listener);
        }
    }

    /// <summary>All started, then all awaited. The first failure in their order is passed on when the last has ended.</summary>
    protected async Task CallTogether(Func<TListener, Task> call)
    {
        var calls = _controllableModules.ConvertAll(listener => Start(listener, call));
        foreach (var started in calls)
        {
            await started.ContinueWith(
                _ => { }, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        }

        foreach (var ended in calls)
        {
            await ended;
        }
    }

    // A listener that fails before its first wait must not keep the others from starting.
    private static async Task Start(TListener listener, Func<TListener, Task> call) => await call(listener);
}
