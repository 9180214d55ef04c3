namespace Client.Core.Tools;

/// <summary>For what must not begin once more while it is still under way, such as paying at a second press.</summary>
public sealed class OneAtATime
{
    public bool IsBusy { get; private set; }

    /// <summary>Ends at once, and does nothing, while an earlier call is under way.</summary>
    public async Task Run(Func<Task> work)
    {
        if (IsBusy)
        {
            return;
        }

        IsBusy = true;
        try
        {
            await work();
        }
        finally
        {
            IsBusy = false;
        }
    }
}
