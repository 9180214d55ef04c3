namespace Scene;

/// <summary>A failure that was kept from its caller, with the name of what failed.</summary>
public sealed record Failure(string Owner, Exception Exception);

/// <summary>Collects what fails inside callbacks: the others go on, and nothing is lost unseen.</summary>
public sealed class FailureLog
{
    // A callback that fails in every step must not eat the memory.
    private const int Kept = 1000;

    private readonly Queue<Failure> _failures = new();

    public event Action<Failure>? Reported;

    public IReadOnlyCollection<Failure> Failures => _failures;

    public void Report(string owner, Exception exception)
    {
        var failure = new Failure(owner, exception);
        _failures.Enqueue(failure);
        if (_failures.Count > Kept)
        {
            _failures.Dequeue();
        }

        Reported?.Invoke(failure);
    }
}
