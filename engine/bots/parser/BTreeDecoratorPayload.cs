using Engine.Board;
using Engine.Bots.Core;

namespace Engine.Bots.Parser;

/// <summary>What a decorator is made from.</summary>
/// <param name="Child">The node that it wraps.</param>
/// <param name="Path">Its place in the tree, for the trace.</param>
/// <param name="Payload">Its definition.</param>
public abstract record BTreeDecoratorPayload<TPayload>(BTreeNode<AthleteBlackboard, AthleteAction> Child, string Path, TPayload Payload);

public sealed record BTreeConditionPayload(BTreeNode<AthleteBlackboard, AthleteAction> Child, string Path, BTreeConditionData Payload)
    : BTreeDecoratorPayload<BTreeConditionData>(Child, Path, Payload);

public sealed record BTreeContextPayload(BTreeNode<AthleteBlackboard, AthleteAction> Child, string Path, BTreeContextData Payload)
    : BTreeDecoratorPayload<BTreeContextData>(Child, Path, Payload);

public sealed record BTreeEventInvokerPayload(BTreeNode<AthleteBlackboard, AthleteAction> Child, string Path, BTreeEventInvokeData Payload)
    : BTreeDecoratorPayload<BTreeEventInvokeData>(Child, Path, Payload);
