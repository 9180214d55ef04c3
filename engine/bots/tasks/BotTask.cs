using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;

namespace Engine.Bots.Tasks;

/// <summary>Turns a decision into one action: it scores the cells within reach and aims at one of the best.</summary>
public abstract class BotTask(
    AthleteActionType actionType, IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures, bool blockSkills)
    : BTreeTask<AthleteBlackboard, AthleteAction>("BotTask")
{
    private readonly IReadOnlyList<AthleteGestureType> _gestures = gestures ?? [];
    private string? _strategiesStr;

    public AthleteActionType ActionType { get; } = actionType;

    /// <summary>The athlete's skills are no choice for this task.</summary>
    public bool BlockSkills { get; } = blockSkills;

    public IReadOnlyList<ITaskStrategy> Strategies { get; } = strategies ?? [];

    public string StrategiesStr => _strategiesStr ??= string.Join(',', Strategies.Select(StrategyToString));

    /// <summary>The map from which the task would take its target, for those who want to see it.</summary>
    public abstract HeatMap GetStrategiesMap(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts);

    protected static BTreeResult<AthleteAction> NotAllowed(string message) =>
        BTreeResult.Failure<AthleteAction>(BTreeErrorCode.NotAllowed, message);

    /// <summary>A failed prerequisite as the task's own failure.</summary>
    protected static BTreeResult<AthleteAction> Fail(BTreeError error) => BTreeResult.Failure<AthleteAction>(error.Code, error.Message);

    /// <summary>Aims the action at one of the hottest cells. The draw is made even when there is only one.</summary>
    protected BTreeResult<AthleteAction> PickHighestScore(AthleteBlackboard blackboard, AthleteAction action, HeatMap actionMap)
    {
        var cells = actionMap.GetMaxHeatCords();
        if (cells.Count == 0)
        {
            return BTreeResult.Failure<AthleteAction>(
                BTreeErrorCode.NotFound,
                $"Can't find the highest score for action {action.Type} & self position {blackboard.Self.Cords} using {StrategiesStr}",
                BTreeLogStepType.Task);
        }

        var index = blackboard.GetRandomSampleIndex(cells.Count);
        if (blackboard.IsSkillOriented)
        {
            action = action.UpdateActionId(blackboard.PayloadActionId!);
        }

        action.Gestures.AddRange(_gestures);
        return BTreeResult.Success(action.UpdateActionTo(cells[index])).AddLogStep(BTreeLogStepType.Task, PickMsg(cells[index], index));
    }

    /// <summary>The same on the map that these strategies make of the cells within reach.</summary>
    protected BTreeResult<AthleteAction> PickHighestScore(
        AthleteBlackboard blackboard, AthleteAction action, IReadOnlyList<ITaskStrategy> strategies, IReadOnlyList<BTreeContext> contexts,
        List<AreaData> bounds) =>
        PickHighestScore(blackboard, action, blackboard.MapStrategies(strategies, action.Type, action.Level, contexts, bounds));

    private static string StrategyToString(ITaskStrategy strategy) => strategy switch
    {
        HeatMapCoreActionStrategy core => core.ActionType.ToString().ToNiceDisplay(),
        HeatMapStrategy or MoveFavorMatchUpSpace => strategy.Type.ToString().ToNiceDisplay(),
        MoveRingStrategy ring => ring.ToString(),
        _ => strategy.GetType().Name.ToNiceDisplay(),
    };

    private string PickMsg(Vector2 cords, int index) =>
        FormattableString.Invariant($"{GetType().Name} - Pick {cords} i: {index} Strategies: {StrategiesStr}");
}

/// <summary>Does one type of action, where the strategies and the action's own reach agree best.</summary>
public abstract class ActionTask(
    AthleteActionType actionType, IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures, bool blockSkills)
    : BotTask(actionType, [.. strategies ?? [], new HeatMapCoreActionStrategy(actionType)], gestures, blockSkills)
{
    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        if (HasPrerequisites(blackboard).Error is { } error)
        {
            return Fail(error);
        }

        if (!blackboard.IsPayloadActionAllowed())
        {
            return NotAllowed("Payload action is not allowed");
        }

        return blackboard.GetAthleteAction(ActionType) is { } action
            ? PostTick(blackboard, PickHighestScore(blackboard, action, Strategies, contexts, blackboard.MoveZones))
            : NotAllowed($"Neither {ActionType} nor a skill is ready");
    }

    public override HeatMap GetStrategiesMap(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetAthleteAction(ActionType) is { } action
            ? blackboard.MapStrategies(Strategies, action.Type, action.Level, contexts, blackboard.MoveZones)
            : new HeatMap(defaultFactor: 0);

    protected abstract BTreeResult<bool> HasPrerequisites(AthleteBlackboard blackboard);

    protected virtual BTreeResult<AthleteAction> PostTick(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result) => result;
}

/// <summary>An action at the athlete's own place: there is nothing to choose.</summary>
public abstract class HeatMapTask(
    AthleteActionType actionType, IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures, bool blockSkills)
    : BotTask(actionType, strategies, gestures, blockSkills)
{
    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetAthleteAction(ActionType) is { } action
            ? BTreeResult.Success(action)
            : NotAllowed($"Neither {ActionType} nor a skill is ready");
}

/// <summary>An action that is known to reach no athlete. The athlete does it where it stands.</summary>
public abstract class OutOfRangeTask(
    AthleteActionType actionType, IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : BotTask(actionType, strategies, gestures, blockSkills: false)
{
    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var id = blackboard.PayloadActionId ?? blackboard.Configs.GetCoreID(ActionType);
        var action = blackboard.WrapAction(id, blackboard.SelfId, GetTarget(blackboard, contexts));
        return BTreeResult.Success(action.UpdateActionType(ActionType));
    }

    protected virtual Vector2 GetTarget(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) => blackboard.Self.Cords;
}
