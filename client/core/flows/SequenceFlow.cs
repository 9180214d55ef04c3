using Scene.Objects;

namespace Client.Core.Flows;

/// <summary>
/// A procedure of several steps that reads like a list. Steps of one group run together, groups one after another. A flow never passes
/// a failure on: what follows from it is decided by the step's tolerance and the flow's fallback.
/// </summary>
public class SequenceFlow(BaseClient client) : ClientPart(client)
{
    private readonly List<StepGroup> _stepGroups = [];
    private int _order = 1;
    private SequenceFlow? _fallbackFlow;

    public IReadOnlyList<StepGroup> StepGroups => _stepGroups;

    /// <summary>Why it ends when a step that it needs has not worked.</summary>
    protected virtual string Failure => "A step that is needed has not worked.";

    public SequenceFlow AddNext(Task task, string? stepId = null, float timeout = 0f) => AddGroup(new TaskStep(task), stepId, timeout);

    public SequenceFlow AddNext(Func<Task> method, string? stepId = null, float timeout = 0f) =>
        AddGroup(new AsyncMethodStep(method), stepId, timeout);

    public SequenceFlow AddNext(Action action, string? stepId = null, float timeout = 0f) =>
        AddGroup(new ActionStep(action), stepId, timeout);

    /// <summary>Waits until the condition holds.</summary>
    public SequenceFlow AddNext(Func<bool> until, string? stepId = null, float timeout = 0f) =>
        AddGroup(new UntilMethodStep(until, _client.Time), stepId, timeout);

    /// <summary>A step that answers whether it has worked. If not, the flow ends.</summary>
    public SequenceFlow AddNeeded(Func<Task<bool>> step) => AddNext(async () =>
    {
        if (!await step())
        {
            throw new FlowCanceledException(Failure);
        }
    });

    public SequenceFlow AddParallel(Task task, string? stepId = null, float timeout = 0f) =>
        AddToLastGroup(new TaskStep(task), stepId, timeout);

    public SequenceFlow AddParallel(Func<Task> method, string? stepId = null, float timeout = 0f) =>
        AddToLastGroup(new AsyncMethodStep(method), stepId, timeout);

    public SequenceFlow AddParallel(Action action, string? stepId = null, float timeout = 0f) =>
        AddToLastGroup(new ActionStep(action), stepId, timeout);

    public SequenceFlow AddParallel(Func<bool> until, string? stepId = null, float timeout = 0f) =>
        AddToLastGroup(new UntilMethodStep(until, _client.Time), stepId, timeout);

    /// <summary>Says what follows when the step added last fails.</summary>
    public SequenceFlow WithTolerance(FlowFailureTolerance tolerance)
    {
        _stepGroups[^1].AllSteps[^1].FlowFailureTolerance = tolerance;
        return this;
    }

    public SequenceFlow AddFallback(SequenceFlow flow)
    {
        _fallbackFlow = flow;
        return this;
    }

    /// <summary>Starts the flow and lets it run by itself.</summary>
    public void Execute() => ExecuteAsync().Forget();

    public virtual async Task ExecuteAsync()
    {
        foreach (var group in _stepGroups)
        {
            // The client has been destroyed: neither steps nor the fallback have anything left to work on.
            if (!_client.IsAlive())
            {
                return;
            }

            if (await Run(group) is not { } failure)
            {
                continue;
            }

            if (failure.Tolerance == FlowFailureTolerance.FallBack && _fallbackFlow is not null)
            {
                await _fallbackFlow.ExecuteAsync();
            }

            return;
        }
    }

    /// <summary>Starts all steps, waits for all, and answers the first failure in the order of the steps.</summary>
    private async Task<StepFailure?> Run(StepGroup group)
    {
        var failures = await Task.WhenAll(group.AllSteps.ConvertAll(Run));
        return failures.FirstOrDefault(failure => failure?.EndsFlow == true);
    }

    /// <summary>A failure is written down at once: another step of the group may wait for ever, and this may be why.</summary>
    private async Task<StepFailure?> Run(Step step)
    {
        var failure = await step.Execute(_client.Time);
        if (failure is { Exception: not OperationCanceledException and not FlowCanceledException })
        {
            _client.Failures.Report($"{GetType().Name}, step {step.StepId ?? $"{step.Order}"}", failure.Exception);
        }

        return failure;
    }

    private SequenceFlow AddGroup(Step step, string? stepId, float timeout)
    {
        _stepGroups.Add(new StepGroup());
        return AddToLastGroup(step, stepId, timeout);
    }

    private SequenceFlow AddToLastGroup(Step step, string? stepId, float timeout)
    {
        if (_stepGroups.Count == 0)
        {
            _stepGroups.Add(new StepGroup());
        }

        step.StepId = stepId;
        step.Timeout = timeout;
        step.Order = _order++;
        _stepGroups[^1].AllSteps.Add(step);
        return this;
    }
}
