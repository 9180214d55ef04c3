/*
 * Reads the polymorphic parts of a tree definition: nodes, contexts, event invokers and task
 * strategies. Each converter first reads the key that tells the kind, then calls the constructor
 * of the matching data class with the remaining keys. Nesting works by recursion: the lists inside
 * a node go back through the serializer, which finds the converter named on each element's base
 * class. The defaults for optional keys are given here, at the calls, and the results are
 * immutable objects for BTreeDataMerger and BTreeMapper.
 */
using Engine.Board;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Bots.Parser;

/// <summary>Reads the nodes of a tree's definition.</summary>
public sealed class BTreeDataConverter : DataJsonConverter<BTreeNodeData>
{
    protected override BTreeNodeData Read(JObject source, JsonSerializer serializer)
    {
        // Decides which meaning the "type" key has: a composite type for composites, an athlete
        // action for tasks. A sub-tree needs only "tree", and its other keys are not read.
        var nodeType = GetEnum(source, "node", BTreeNodeType.Composite);
        return nodeType switch
        {
            BTreeNodeType.Composite => new BTreeCompositeData(
                GetEnum(source, "type", BTreeCompositeType.MemoPriority),
                GetData<List<BTreeNodeData>>(source, serializer, "children"),
                List<BTreeConditionData>("conditions"),
                List<BTreeContextData>("contexts"),
                List<BTreeEventInvokeData>("invokers"),
                GetData(source, serializer, "weight", 1)),
            BTreeNodeType.Task => new BTreeTaskData(
                GetEnum(source, "type", AthleteActionType.Hold),
                List<BTreeTaskStrategyData>("strategies"),
                GetEnumList<AthleteGestureType>(source, serializer, "gestures", []),
                List<BTreeConditionData>("conditions"),
                List<BTreeContextData>("contexts"),
                List<BTreeEventInvokeData>("invokers"),
                GetData(source, serializer, "weight", 1),
                GetData(source, serializer, "block-skills", false)),
            BTreeNodeType.SubTree => new BTreeSubTreeData(GetRequired<string>(source, serializer, "tree")),
            _ => throw new NotSupportedException($"Node type '{nodeType}' is not supported."),
        };

        // Gives the optional lists one shared default, an empty list.
        List<T> List<T>(string key) => GetData<List<T>>(source, serializer, key, []);
    }
}

public sealed class BTreeContextsConvertor : DataJsonConverter<BTreeContextData>
{
    protected override BTreeContextData Read(JObject source, JsonSerializer serializer)
    {
        // Only the keys of the chosen kind are read; a "count" on a patrol, for instance, has no
        // effect.
        var type = GetEnum(source, "type", BTreeContextType.Duration);
        return type switch
        {
            BTreeContextType.Duration => new DurationContextData(
                GetData(source, serializer, "seconds", 0f), GetData(source, serializer, "low-level-factor", 4f)),
            BTreeContextType.FormationPatrol => new FormationPatrolContextData(),
            BTreeContextType.Patrol => new PatrolContextData(GetData(source, serializer, "center", Vector2.Zero)),
            BTreeContextType.Repeat => new RepeatContextData(GetData(source, serializer, "count", 0)),
            BTreeContextType.MatchUp => new MatchUpContextData(
                GetEnum(source, "match", MatchUpType.Defense), GetData(source, serializer, "proximity-rank", 1)),
            _ => throw new InvalidOperationException($"Context type '{type}' is not supported."),
        };
    }
}

public sealed class BTreeEventInvokersConvertor : DataJsonConverter<BTreeEventInvokeData>
{
    protected override BTreeEventInvokeData Read(JObject source, JsonSerializer serializer)
    {
        var type = GetEnum(source, "type", EventInvokeType.InRange);
        // The action list has no default, unlike the type, and is read for both kinds.
        var actionIds = GetRequired<List<string>>(source, serializer, "actions");
        return type == EventInvokeType.InRange ? new InRangeEventInvokeData(actionIds) : new OutOfRangeEventInvokeData(actionIds);
    }
}

public sealed class BTreeStrategyConvertor : DataJsonConverter<BTreeTaskStrategyData>
{
    protected override BTreeTaskStrategyData Read(JObject source, JsonSerializer serializer)
    {
        var type = GetEnum(source, "type", TaskStrategyType.MoveAvoidClutter);
        // Only ring strategies have classes of their own. The rest keep just their type, and
        // whether that type can be built is decided later in BTreeMapper.ParseSimpleStrategy.
        return type switch
        {
            TaskStrategyType.MoveOnOpponentRing => new MoveOpponentRingStrategyData(MoveType(), Distance()),
            TaskStrategyType.MoveOnTeammateRing => new MoveTeammateRingStrategyData(MoveType(), Distance()),
            TaskStrategyType.MoveOnFormationRing => new MoveFormationRingStrategyData(),
            _ => new SimpleStrategyData(type),
        };

        // Called only from the opponent and teammate arms, so "move-type" and "distance" are not
        // read for a formation ring or a simple strategy.
        RingMoveType MoveType() => GetEnum(source, "move-type", RingMoveType.GateKeep);
        int Distance() => GetData(source, serializer, "distance", 0);
    }
}
