/*
 * Models a tree definition as immutable nodes: composites with children, tasks with an action, and
 * references to other trees. BTreeDataConverter creates them from JSON, BTreeDataMerger then
 * replaces the references by the children they stand for, and BTreeMapper builds running nodes
 * from the result. The base class holds what may surround a node, so conditions, contexts and
 * invokers are handled alike for tasks and composites.
 */
using System.Runtime.Serialization;
using Engine.Board;
using Newtonsoft.Json;

namespace Engine.Bots.Parser;

[JsonConverter(typeof(WireEnumConverter))]
public enum BTreeNodeType
{
    [EnumMember(Value = "composite")] Composite,
    /// <summary>
    /// BTreeDataConverter refuses a node of this kind; decorators are written as lists on the node
    /// they wrap.
    /// </summary>
    [EnumMember(Value = "decorator")] Decorator,
    [EnumMember(Value = "task")] Task,
    [EnumMember(Value = "sub-tree")] SubTree,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum BTreeCompositeType
{
    [EnumMember(Value = "memo-priority")] MemoPriority,
    [EnumMember(Value = "priority")] Priority,
}

/// <summary>A node as a tree's definition describes it.</summary>
[JsonConverter(typeof(BTreeDataConverter))]
public abstract class BTreeNodeData(
    BTreeNodeType nodeType,
    IReadOnlyList<BTreeConditionData>? conditions,
    IReadOnlyList<BTreeContextData>? contexts,
    IReadOnlyList<BTreeEventInvokeData>? invokers,
    int weight)
{
    [JsonProperty("node")] public BTreeNodeType NodeType { get; } = nodeType;

    [JsonProperty("weight")] public int Weight { get; } = weight;

    /// <summary>
    /// Null becomes an empty list here and in the lists below, so the mapper can count and index
    /// them without a null check.
    /// </summary>
    [JsonProperty("conditions")] public IReadOnlyList<BTreeConditionData> Conditions { get; } = conditions ?? [];

    [JsonProperty("contexts")] public IReadOnlyList<BTreeContextData> Contexts { get; } = contexts ?? [];

    [JsonProperty("invokers")] public IReadOnlyList<BTreeEventInvokeData> Invokers { get; } = invokers ?? [];
}

/// <summary>
/// BTreeDataMerger rebuilds composites through this constructor, value by value. A new property
/// must be passed on there too, or it falls back to its default in merged trees.
/// </summary>
public sealed class BTreeCompositeData(
    BTreeCompositeType type,
    IReadOnlyList<BTreeNodeData>? children,
    IReadOnlyList<BTreeConditionData>? conditions = null,
    IReadOnlyList<BTreeContextData>? contexts = null,
    IReadOnlyList<BTreeEventInvokeData>? invokers = null,
    int weight = 1)
    : BTreeNodeData(BTreeNodeType.Composite, conditions, contexts, invokers, weight)
{
    [JsonProperty("type")] public BTreeCompositeType Type { get; } = type;

    [JsonProperty("children")] public IReadOnlyList<BTreeNodeData> Children { get; } = children ?? [];
}

/// <summary>
/// The merger puts task objects into the new tree as they are, so merged trees can share one
/// instance; that works because its properties have no setters.
/// </summary>
public sealed class BTreeTaskData(
    AthleteActionType type,
    IReadOnlyList<BTreeTaskStrategyData>? strategies = null,
    IReadOnlyList<AthleteGestureType>? gestures = null,
    IReadOnlyList<BTreeConditionData>? conditions = null,
    IReadOnlyList<BTreeContextData>? contexts = null,
    IReadOnlyList<BTreeEventInvokeData>? invokers = null,
    int weight = 1,
    bool blockSkills = false)
    : BTreeNodeData(BTreeNodeType.Task, conditions, contexts, invokers, weight)
{
    [JsonProperty("type")] public AthleteActionType Type { get; } = type;

    [JsonProperty("strategies")] public IReadOnlyList<BTreeTaskStrategyData> Strategies { get; } = strategies ?? [];

    [JsonProperty("gestures")] public IReadOnlyList<AthleteGestureType> Gestures { get; } = gestures ?? [];

    [JsonProperty("block-skills")] public bool BlockSkills { get; } = blockSkills;
}

/// <summary>Stands for the children of another tree of the set. It carries no conditions of its own.</summary>
public sealed class BTreeSubTreeData(string treeName)
    : BTreeNodeData(BTreeNodeType.SubTree, conditions: null, contexts: null, invokers: null, weight: 1)
{
    /// <summary>
    /// Must be a key in the set of trees given to BTreeDataMerger, which throws when the name is
    /// unknown or leads back to a tree being merged.
    /// </summary>
    [JsonProperty("tree")] public string TreeName { get; } = treeName;
}
