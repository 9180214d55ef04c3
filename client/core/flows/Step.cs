namespace Client.Core.Flows;

/// <summary>Steps that run together.</summary>
public sealed class StepGroup
{
    public List<Step> AllSteps { get; } = [];
}

/// <summary>A failure with the step that it came from: it decides what follows.</summary>
public sealed record StepFailure(Step Step, Exception Exception)
{
    public FlowFailureTolerance Tolerance => Step.FlowFailureTolerance;

    public bool EndsFlow => Exception is FlowCanceledException || Tolerance != FlowFailureTolerance.ContinueExecution;
}

public abstract class Step
{
    public int Order { get; internal set; }

    /// <summary>In seconds; 0 waits for as long as it takes.</summary>
    public float Timeout { get; internal set; }

    public string? StepId { get; internal set; }

    public FlowFailureTolerance FlowFailureTolerance { get; internal set; }

    /// <summary>Ends when the work has ended or its time is up; then the work goes on by itself.</summary>
    internal async Task<StepFailure?> Execute(TimeProvider time)
    {
        try
        {
            var work = InternalExecute();
            if (Timeout <= 0f)
            {
                await work;
            }
            else
            {
                await Task.WhenAny(work, Task.Delay(TimeSpan.FromSeconds(Timeout), time));
                work.Forget();
            }

            return null;
        }
        catch (Exception failure)
        {
            return new StepFailure(this, failure);
        }
    }

    protected abstract Task InternalExecute();
}

/// <summary>Waits for something that already runs.</summary>
public sealed class TaskStep(Task task) : Step
{
    protected override Task InternalExecute() => task;
}

public sealed class AsyncMethodStep(Func<Task> asyncMethod) : Step
{
    // Awaited here, so that a failure before the method's first wait counts as one of its task.
    protected override async Task InternalExecute() => await asyncMethod();
}

public sealed class ActionStep(Action action) : Step
{
    protected override Task InternalExecute()
    {
        action();
        return Task.CompletedTask;
    }
}

public sealed class UntilMethodStep(Func<bool> untilMethod, TimeProvider time) : Step
{
    protected override Task InternalExecute() => TaskUtils.WaitUntil(untilMethod, time, delayMilliseconds: 1);
}
