namespace Client.Core.Tools;

/// <summary>Work that must not overlap: each call begins when the one before it is through, however that ended.</summary>
public sealed class InTurn
{
    private Task _last = Task.CompletedTask;

    public Task Run(Func<Task> work)
    {
        return _last = RunAfter(_last);

        async Task RunAfter(Task previous)
        {
            await Task.WhenAny(previous);
            await work();
        }
    }
}
