namespace Client.Core.Tools;

/// <summary>For what a second press must not begin again while the first one is still at work, such as paying.</summary>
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
