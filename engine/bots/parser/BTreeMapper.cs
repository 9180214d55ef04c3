/*
 * Turns a merged tree definition into the nodes that run for one athlete. Parse starts at the
 * root, and ParseNode builds the task or composite first, then wraps it in its decorators;
 * composites call ParseNode again for each child, so the tree is built from the leaves up. A path
 * string grows on the way down and gives the decorators and composites their place for the trace.
 * Kinds without a case throw while building, so a bad definition fails before the tree ever runs.
 */
using Engine.Board;
using Engine.Bots.Conditions;
using Engine.Bots.Contexts;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;
using Engine.Bots.Tasks;
using BotNode = Engine.Bots.Core.BTreeNode<Engine.Bots.AthleteBlackboard, Engine.Board.AthleteAction>;

namespace Engine.Bots.Parser;

/// <summary>Builds running trees from their definitions. Each call makes new nodes: trees remember, so no two athletes share one.</summary>
public static class BTreeMapper
{
    /// <param name="root">A merged definition: references to other trees are refused.</param>
    public static BTree<AthleteBlackboard, AthleteAction> Parse(BTreeCompositeData root) => new(ParseNode(root, path: string.Empty));

    /// <summary>
    /// The node within its conditions, those within its contexts, and the invokers around all. The first of a list is outermost.
    /// </summary>
    public static BotNode ParseNode(BTreeNodeData data, string path)
    {
        // The inner node has to exist first, since each decorator takes its child when it is
        // constructed. A BTreeSubTreeData lands in the last arm, which is why BTreeDataMerger must
        // run before.
        var node = data switch
        {
            BTreeTaskData task => ParseTask(task),
            BTreeCompositeData composite => ParseComposite(composite, path),
            _ => throw new InvalidOperationException($"Unknown node type: {data.NodeType}"),
        };
        // The order of these three steps sets the nesting. With one of each the result is
        // invoker(context(condition(node))), so a context also surrounds the check of the
        // condition; swapping the steps would change that.
        node = ParseConditions(data.Conditions, node, path);
        node = ParseContextProviders(data.Contexts, node, path);
        return ParseInvokers(data.Invokers, node, path);
    }

    /// <summary>
    /// Labels a condition by its index in the definition, not by its depth: the second condition of
    /// the node at "&gt;0" gets "&gt;0&gt;C1".
    /// </summary>
    public static BotNode ParseConditions(IReadOnlyList<BTreeConditionData> conditions, BotNode node, string path) =>
        Wrap(node, conditions, (child, i) => ParseCondition(new(child, $"{path}>C{i}", conditions[i])));

    /// <summary>
    /// The CTX label keeps contexts apart from conditions of the same node, which share its path
    /// and also count from 0.
    /// </summary>
    public static BotNode ParseContextProviders(IReadOnlyList<BTreeContextData> contexts, BotNode node, string path) =>
        Wrap(node, contexts, (child, i) => ParseContextProvider(new(child, $"{path}>CTX{i}", contexts[i])));

    /// <summary>
    /// The last wrapping step of ParseNode, so the node it returns is what the parent composite
    /// holds as its child.
    /// </summary>
    public static BotNode ParseInvokers(IReadOnlyList<BTreeEventInvokeData> invokers, BotNode node, string path) =>
        Wrap(node, invokers, (child, i) => ParseInvoker(new(child, $"{path}>INV{i}", invokers[i])));

    public static BotNode ParseComposite(BTreeCompositeData data, string path)
    {
        // The root has an empty path, so its first child is ">0" and the third child of that one
        // ">0>2". Children keep the order of the definition, with those of a merged sub-tree
        // counted in place.
        List<BotNode> children = [.. data.Children.Select((child, i) => ParseNode(child, $"{path}>{i}"))];
        return data.Type switch
        {
            BTreeCompositeType.Priority => new PrioritySelector<AthleteBlackboard, AthleteAction>(children, path),
            BTreeCompositeType.MemoPriority => new MemoPrioritySelector<AthleteBlackboard, AthleteAction>(children, path),
            _ => throw new InvalidOperationException($"Unknown Composite type: {data.Type}"),
        };
    }

    /// <summary>
    /// Uses the table that the reader filled the record from, so a condition type is registered in
    /// one place. The lookup goes by Type, while the error names the class of the record.
    /// </summary>
    public static BTreeCondition ParseCondition(BTreeConditionPayload payload) =>
        BTreeConditionsConvertor.Kinds.TryGetValue(payload.Payload.Type, out var kind)
            ? kind.Node(payload)
            : throw new NotSupportedException(
                $"BTreeMapper - Condition type '{payload.Payload.GetType().Name}' is not yet supported");

    /// <summary>
    /// Matches on the class of the data; Type appears only in the error. A new context needs an arm
    /// here as well as one in BTreeContextsConvertor.
    /// </summary>
    public static BotNode ParseContextProvider(BTreeContextPayload payload) => payload.Payload switch
    {
        PatrolContextData => new PatrolContextProvider(payload),
        FormationPatrolContextData => new FormationPatrolContextProvider(payload),
        MatchUpContextData => new MatchUpContextProvider(payload),
        DurationContextData => new DurationContextProvider(payload),
        RepeatContextData => new RepeatContextProvider(payload),
        var data => throw new NotSupportedException(
            $"BTreeMapper - BTreeContextProvider for '{data.Type}' is not yet supported"),
    };

    public static BTreeEventInvoker ParseInvoker(BTreeEventInvokerPayload payload) => payload.Payload switch
    {
        InRangeEventInvokeData => new InRangeEventInvoker(payload),
        OutOfRangeEventInvokeData => new OutOfRangeEventInvoker(payload),
        var data => throw new NotSupportedException($"BTreeMapper - EventInvokeType '{data.Type}' is not yet supported"),
    };

    public static BotNode ParseTask(BTreeTaskData data)
    {
        // Strategies are parsed before the action type is looked at, so an unsupported strategy
        // throws even for ActivateSkill, whose task takes neither strategies nor gestures.
        var strategies = ParseStrategies(data.Strategies);
        var gestures = data.Gestures;
        // Four movement actions share MoveTask and are told apart by the type passed in; Walk
        // alone gets no gestures. BlockSkills reaches only Tackle and SlideTackle, so setting it
        // on another action has no effect.
        return data.Type switch
        {
            AthleteActionType.Hold => new HoldTask(strategies, gestures),
            AthleteActionType.Walk => new MoveTask(strategies, gestures: null, data.Type),
            AthleteActionType.Run or AthleteActionType.Sprint or AthleteActionType.Nitro => new MoveTask(strategies, gestures, data.Type),
            AthleteActionType.Pass => new PassTask(strategies, gestures),
            AthleteActionType.PassGrounded => new PassGroundedTask(strategies, gestures),
            AthleteActionType.PassLofted => new PassLoftedTask(strategies, gestures),
            AthleteActionType.TapPassGrounded => new TapPassGrounded(strategies, gestures),
            AthleteActionType.TapPassLofted => new TapPassLofted(strategies, gestures),
            AthleteActionType.ReceivePassIntent => new ReceivePassIntentTask(strategies, gestures),
            AthleteActionType.Shot => new ShotTask(strategies, gestures),
            AthleteActionType.TapShot => new TapShot(strategies, gestures),
            AthleteActionType.Tackle => new TackleTask(strategies, gestures, data.BlockSkills),
            AthleteActionType.TackleOutOfRange => new TackleOutOfRangeTask(strategies, gestures),
            AthleteActionType.SlideTackle => new SlideTackleTask(strategies, gestures, data.BlockSkills),
            AthleteActionType.SlideTackleOutOfRange => new SlideTackleOutOfRangeTask(strategies, gestures),
            AthleteActionType.ActivateSkill => new ActionSkillActivate(),
            _ => throw new InvalidOperationException($"Unknown Task type: {data.Type}"),
        };
    }

    /// <summary>
    /// Makes new strategy objects on each call and keeps the order of the definition.
    /// </summary>
    public static List<ITaskStrategy> ParseStrategies(IReadOnlyList<BTreeTaskStrategyData> strategies) =>
        [.. strategies.Select(ParseStrategy)];

    private static BotNode Wrap<T>(BotNode node, IReadOnlyList<T> decorators, Func<BotNode, int, BotNode> parse)
    {
        // Runs from the last decorator to the first so that the first ends up outermost. For [A,
        // B], i = 1 gives B(node) and i = 0 then gives A(B(node)). An empty list returns the node
        // unchanged.
        for (var i = decorators.Count - 1; i >= 0; i--)
        {
            node = parse(node, i);
        }

        return node;
    }

    /// <summary>
    /// Ring strategies with settings receive their whole data object; a simple one has nothing but
    /// its type to pass on.
    /// </summary>
    private static ITaskStrategy ParseStrategy(BTreeTaskStrategyData data) => data switch
    {
        SimpleStrategyData => ParseSimpleStrategy(data.Type),
        MoveOpponentRingStrategyData ring => new MoveOpponentRingStrategy(ring),
        MoveTeammateRingStrategyData ring => new MoveTeammateRingStrategy(ring),
        MoveFormationRingStrategyData => new MoveFormationRingStrategy(),
        _ => throw new ArgumentException($"strategy {data.Type} not supported"),
    };

    /// <summary>
    /// Many movement types differ only in the heat map they follow and share HeatMapStrategy, which
    /// is also given the type itself. The five match-up spaces likewise share one class and differ
    /// by type. Types without an arm, such as ScorePassLofted, throw, so a new definable type needs
    /// an arm here.
    /// </summary>
    private static ITaskStrategy ParseSimpleStrategy(TaskStrategyType type) => type switch
    {
        TaskStrategyType.MoveAvoidClutter => new MoveAvoidClutter(),
        TaskStrategyType.MoveAvoidThreats => new MoveAvoidThreats(),
        TaskStrategyType.MoveFavorBall => new HeatMapStrategy(type, HeatMapType.MoveToBall),
        TaskStrategyType.MoveFavorBallHolderBlock => new HeatMapStrategy(type, HeatMapType.MoveToBallHolderBlock),
        TaskStrategyType.MoveFavorBallGateBlock => new HeatMapStrategy(type, HeatMapType.MoveToBallGateBlock),
        TaskStrategyType.MoveFavorFormation => new HeatMapStrategy(type, HeatMapType.MoveToFormation),
        TaskStrategyType.MoveFavorOpponentGate => new HeatMapStrategy(type, HeatMapType.MoveToOpponentGate),
        TaskStrategyType.MoveFavorGateKeep => new HeatMapStrategy(type, HeatMapType.MoveToGateKeep),
        TaskStrategyType.MoveFavorMoveZone => new HeatMapStrategy(type, HeatMapType.MoveToMoveZone),
        TaskStrategyType.MoveScoreFavorFormation => new HeatMapStrategy(type, HeatMapType.MoveScoreFormation),
        TaskStrategyType.MoveScoreFavorGate => new HeatMapStrategy(type, HeatMapType.MoveScoreGate),
        TaskStrategyType.MoveScoreFavorOpponentGate => new HeatMapStrategy(type, HeatMapType.MoveScoreOpponentGate),
        TaskStrategyType.MoveFavorMatchUpSpace2 or TaskStrategyType.MoveFavorMatchUpSpace3 or TaskStrategyType.MoveFavorMatchUpSpace4
            or TaskStrategyType.MoveFavorMatchUpSpace5 or TaskStrategyType.MoveFavorMatchUpSpace6 => new MoveFavorMatchUpSpace(type),
        TaskStrategyType.MoveFormationPatrol => new MoveFormationPatrol(),
        TaskStrategyType.PassFavorOffense => new PassFavorOffense(),
        TaskStrategyType.JoystickInput => new JoystickInput(),
        _ => throw new ArgumentOutOfRangeException(paramName: null, $"simple strategy {type} not supported"),
    };
}
