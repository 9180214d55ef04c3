using System.Collections.Concurrent;

namespace Scene.Time;

/// <summary>Brings the rest of every awaited task back to the thread that steps the game.</summary>
public sealed class MainThread(Action<Exception> onFailure) : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _queue = new();
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public bool IsCurrent => Environment.CurrentManagedThreadId == _thread;

    public override void Post(SendOrPostCallback d, object? state) => _queue.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (!IsCurrent)
        {
            throw new InvalidOperationException("Only the main thread runs its work at once; others post it.");
        }

        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what was waiting when it was called. What that posts comes with the next step.</summary>
    internal void Pump()
    {
        for (var left = _queue.Count; left > 0 && _queue.TryDequeue(out var work); left--)
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception failure)
            {
                onFailure(failure);
            }
        }
    }
}
