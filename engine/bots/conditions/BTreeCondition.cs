using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Conditions;

/// <summary>Guards a node: it is only entered while the condition holds.</summary>
public abstract class BTreeCondition(BTreeNode<AthleteBlackboard, AthleteAction> child, string path)
    : BTreeDecorator<AthleteBlackboard, AthleteAction>(child, path)
{
    private string? _query;
    private string? _passed;
    private string? _failed;

    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        HasPrerequisites(blackboard) && CheckCondition(blackboard, contexts)
            ? Child.Tick(blackboard, contexts).AddLogStep(BTreeLogStepType.Condition, _passed ??= $"Condition {QueryToString()} passed")
            : BTreeResult.Failure<AthleteAction>(
                BTreeErrorCode.ConditionFailed, _failed ??= $"Condition {QueryToString()} failed", BTreeLogStepType.Condition);

    protected virtual bool HasPrerequisites(AthleteBlackboard blackboard) => true;

    protected abstract bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts);

    protected abstract string PayloadToString();

    /// <summary>The condition in the words of the trace.</summary>
    private string QueryToString() => _query ??= $"{GetType().Name} {PayloadToString()}";
}

/// <summary>A condition on what a branch above remembers. It only makes sense within such a branch: elsewhere the lookup fails.</summary>
public abstract class BTreeContextCondition<TContext>(BTreeNode<AthleteBlackboard, AthleteAction> child, string path)
    : BTreeCondition(child, path)
    where TContext : BTreeContext
{
    protected static TContext GetContext(IReadOnlyList<BTreeContext> contexts) => contexts.OfType<TContext>().Last();

    protected override string PayloadToString() => typeof(TContext).Name;
}

public abstract class BTreeCondition<TData>(BTreeConditionPayload payload) : BTreeCondition(payload.Child, payload.Path)
    where TData : BTreeConditionData
{
    /// <summary>What the definition says.</summary>
    protected TData Data { get; } = (TData)payload.Payload;
}
