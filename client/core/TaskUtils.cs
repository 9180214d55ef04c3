using System.Runtime.CompilerServices;
using Scene.Time;

namespace Client.Core;

/// <summary>Waits on the client's clock, and tasks that are not awaited.</summary>
public static class TaskUtils
{
    /// <summary>Lets a task run by itself. Its caller hears nothing of a failure; the main thread does, and writes it down.</summary>
#pragma warning disable VSTHRD100 // On purpose: what escapes from here arrives at the main thread.
    public static async void Forget(this Task task)
#pragma warning restore VSTHRD100
    {
        var isHeard = SynchronizationContext.Current is MainThread;
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Meant to end like this.
        }
        catch (Exception) when (!isHeard)
        {
            // Outside of a running game there is no failure log, and the program must not end for it.
        }
    }

    public static Task WaitWhile(
        Func<bool> condition, TimeProvider time, int delayMilliseconds = 100, CancellationToken cancellation = default) =>
        WaitUntil(() => !condition(), time, delayMilliseconds, cancellation);

    /// <summary>Asks before it waits: a condition that holds already costs no time.</summary>
    public static async Task WaitUntil(
        Func<bool> condition, TimeProvider time, int delayMilliseconds = 100, CancellationToken cancellation = default)
    {
        while (!condition())
        {
            await Task.Delay(TimeSpan.FromMilliseconds(delayMilliseconds), time, cancellation);
        }
    }

    /// <summary>
    /// Completes the wait for a screen that is gone. After the end of the client, it cancels the wait, so that nothing follows.
    /// </summary>
    public static void LetGoOn(this TaskCompletionSource end)
    {
        if (BaseClient.Instance is null)
        {
            end.TrySetCanceled();
        }
        else
        {
            end.TrySetResult();
        }
    }

    /// <summary>Does the work of a view for which another object waits: the source completes with it, or fails with it.</summary>
    public static async Task EndWith(this TaskCompletionSource end, Func<Task> work)
    {
        try
        {
            await work();
            end.TrySetResult();
        }
        catch (Exception failure)
        {
            end.TrySetException(failure);
        }
    }

    public static async Task DelayedInvokation(float delaySpan, Action? action, TimeProvider time)
    {
        await Task.Delay(TimeSpan.FromSeconds(delaySpan), time);
        action?.Invoke();
    }

    /// <summary>Does something without which its caller goes on just as well. A failure is only written down.</summary>
    public static async Task Attempt(this BaseClient client, Func<Task> start, [CallerArgumentExpression(nameof(start))] string what = "")
    {
        try
        {
            await start();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            client.Failures.Report(what, failure);
        }
    }
}
