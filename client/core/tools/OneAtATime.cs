namespace Client.Core.Tools;

/// <summary>For what must not begin once more while it is still under way, such as paying at a second press.</summary>
public sealed class OneAtATime
{
    private readonly HashSet<string> _underWay = [];

    public bool IsBusy => _underWay.Count > 0;

    /// <summary>Ends at once, and does nothing, while an earlier call is under way.</summary>
    /// <param name="work">What is to be done.</param>
    /// <param name="subject">What it is done to, where one does not get in the way of another, such as prizes that are claimed.</param>
    public async Task Run(Func<Task> work, string subject = "")
    {
        if (!_underWay.Add(subject))
        {
            return;
        }

        try
        {
            await work();
        }
        finally
        {
            _underWay.Remove(subject);
        }
    }
}
