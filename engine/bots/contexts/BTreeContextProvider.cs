using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Contexts;

/// <summary>
/// Gives a branch a memory that outlives a decision. While the branch succeeds it keeps running, until the provider's own rule ends it
/// or a node above resets it.
/// </summary>
public abstract class BTreeContextProvider<TContextData, TContext>(BTreeContextPayload payload)
    : BTreeDecorator<AthleteBlackboard, AthleteAction>(payload.Child, payload.Path)
    where TContextData : BTreeContextData
    where TContext : BTreeContext
{
    protected TContext? Context { get; set; }

    protected TContextData ContextData { get; } = (TContextData)payload.Payload;

    protected override bool Remembers => true;

    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var steps = new List<BTreeLogStep>();
        if (Context is null)
        {
            if (BuildContext(blackboard).Error is { } error)
            {
                return EndRule(blackboard, BTreeResult.Failure<AthleteAction>(error.Code, error.Message));
            }

            steps.Add(new BTreeLogStep(BTreeLogStepType.Context, $"Build context {ContextPayload(blackboard)}"));
        }

        steps.Add(new BTreeLogStep(BTreeLogStepType.Context, $"{ContextPayload(blackboard)} - Tick"));
        var result = Child.Tick(blackboard, [.. contexts, Context!]).AddPrevLogs(steps);
        return EndRule(blackboard, result.State == BTreeNodeState.Success ? result.ToState(BTreeNodeState.Running) : result);
    }

    public List<BTreeLogStep> DropContext()
    {
        if (Context is null)
        {
            return [];
        }

        var step = new BTreeLogStep(BTreeLogStepType.Context, $"Drop context {Context.GetType().Name}");
        Context = null;
        return [step];
    }

    protected internal override List<BTreeLogStep> ResetState() => [.. base.ResetState(), .. DropContext()];

    /// <summary>The provider in the words of the trace.</summary>
    protected abstract string ContextPayload(AthleteBlackboard blackboard);

    /// <summary>Sets <see cref="Context"/>, or fails.</summary>
    protected abstract BTreeResult<bool> BuildContext(AthleteBlackboard blackboard);

    /// <summary>The branch's result, or a failure when the time of the context is over.</summary>
    protected abstract BTreeResult<AthleteAction> EndRule(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result);

    /// <summary>Ends the branch. What its child has just decided is lost.</summary>
    protected BTreeResult<AthleteAction> End(string message)
    {
        var failure = BTreeResult.Failure<AthleteAction>(BTreeErrorCode.ContextFailed, message, BTreeLogStepType.Condition);
        failure.Logs.AddRange(DropContext());
        return failure;
    }

    protected static BTreeResult<bool> Fail(string message) => BTreeResult.Failure<bool>(BTreeErrorCode.ContextFailed, message);
}

public static class BTreeContextExtensions
{
    /// <summary>The context of the nearest branch above that has one of this kind.</summary>
    public static T? LastOf<T>(this IReadOnlyList<BTreeContext> contexts)
        where T : BTreeContext
    {
        for (var i = contexts.Count - 1; i >= 0; i--)
        {
            if (contexts[i] is T context)
            {
                return context;
            }
        }

        return null;
    }
}
