/*
 * Weighs several action types, and the skills that execute as them, by building one heat map per
 * option and keeping the option whose hottest cell is hottest. Tick checks the prerequisites, lets
 * PickAction choose, and hands the chosen map to the inherited PickHighestScore, which draws the
 * target cell. Subclasses steer this through the groups of types, the fallbacks, the bounds and
 * the prerequisites. The choice is not stored, so GetStrategiesMap makes it anew.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;

namespace Engine.Bots.Tasks;

/// <summary>One of the actions among which a task chooses, with its own map.</summary>
public sealed record OptionalAction(string ActionId, int ActionLevel, AthleteActionType ExecuteType, HeatMap Map);

/// <summary>
/// Chooses among several types of action and the athlete's skills for them. The first group in which anything has heat decides; without
/// any, a fallback that needs neither a receiver nor a goal within reach does.
/// </summary>
public abstract class MultipleActionsTask(
    AthleteActionType actionType,
    IReadOnlyList<ITaskStrategy>? strategies,
    IReadOnlyList<AthleteGestureType>? gestures,
    bool blockSkills = false)
    : BotTask(actionType, strategies, gestures, blockSkills)
{
    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        if (HasPrerequisites(blackboard).Error is { } error)
        {
            return Fail(error);
        }

        if (PickAction(blackboard, contexts) is not { } picked)
        {
            var types = string.Join(" | ", GetExecuteTypesPriority(blackboard).Select(group => group.ListToString()));
            return BTreeResult.Failure<AthleteAction>(BTreeErrorCode.NotFound, $"Can't find action from {types}");
        }

        var self = blackboard.Self;
        // The action starts out aimed at the athlete's own cell; PickHighestScore replaces that
        // with the drawn one.
        var action = new AthleteAction(picked.ActionId, picked.ActionLevel, picked.ExecuteType, self.Id, self.Cords);
        return PickHighestScore(blackboard, action, picked.Map);
    }

    /// <summary>
    /// Skips the prerequisites that Tick checks, so it can show a map in a state where Tick would
    /// fail.
    /// </summary>
    public override HeatMap GetStrategiesMap(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        PickAction(blackboard, contexts)?.Map ?? new HeatMap(defaultFactor: 0);

    /// <summary>The actions to take when nothing else has heat, each with the map that aims it.</summary>
    protected abstract Dictionary<HeatMapType, string> GetFallbacks(AthleteBlackboard blackboard);

    /// <summary>
    /// The outer order is the priority, and heat is compared only within a group. With [[A, B],
    /// [C]], A at 0.1 wins even if C could reach 5, because C is not looked at once A or B has
    /// heat. The order inside a group only settles ties.
    /// </summary>
    protected abstract List<List<AthleteActionType>> GetExecuteTypesPriority(AthleteBlackboard blackboard);

    /// <summary>
    /// Limits the cells on which the options are mapped. Fallbacks bring ready maps and do not pass
    /// through it.
    /// </summary>
    protected virtual List<AreaData> TaskBounds(AthleteBlackboard blackboard) => blackboard.MoveZones;

    protected virtual BTreeResult<bool> HasPrerequisites(AthleteBlackboard blackboard) => BTreeResult.Success(true);

    private OptionalAction? PickAction(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var bounds = TaskBounds(blackboard);
        foreach (var group in GetExecuteTypesPriority(blackboard))
        {
            // The options are lazy: each map is built as Hottest reaches it, so later groups cost
            // nothing once an earlier one has a winner.
            if (Hottest(CollectOptionalActions(blackboard, contexts, group, bounds)) is { } best)
            {
                return best;
            }
        }

        return Hottest(GetFallbacks(blackboard).Select(fallback => Fallback(blackboard, fallback.Key, fallback.Value)));
    }

    /// <summary>The hottest option, the earlier one on ties; none when all are cold.</summary>
    private static OptionalAction? Hottest(IEnumerable<OptionalAction> options)
    {
        OptionalAction? best = null;
        // Starting at 0 with a strict comparison drops options without heat, so a cold group gives
        // null and the next group gets its turn. Heats of 0, 0.4 and 0.4 give the second option.
        var bestHeat = 0f;
        foreach (var option in options)
        {
            var heat = option.Map.GetMaxHeat();
            if (heat > bestHeat)
            {
                (best, bestHeat) = (option, heat);
            }
        }

        return best;
    }

    private static OptionalAction Fallback(AthleteBlackboard blackboard, HeatMapType mapType, string actionId)
    {
        var entry = blackboard.Configs.GetActionData<AthleteActionData>(actionId);
        // An id that is not among the available skills gets level 1, the level that core actions
        // have here.
        var level = blackboard.SelfAvailableSkills.Find(skill => skill.Id == actionId)?.Level ?? 1;
        return new OptionalAction(entry.Id, level, entry.ExecuteType, blackboard.GetMap(mapType) ?? new HeatMap(defaultFactor: 0));
    }

    private IEnumerable<OptionalAction> CollectOptionalActions(
        AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts, List<AthleteActionType> actionTypes, List<AreaData> bounds)
    {
        var core = TypesToOptionalActions(blackboard, contexts, actionTypes, bounds);
        // Core options come first, so a core action wins over a skill of equal heat.
        return BlockSkills ? core : core.Concat(SkillsToOptionalActions(blackboard, contexts, actionTypes, bounds));
    }

    private IEnumerable<OptionalAction> TypesToOptionalActions(
        AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts, List<AthleteActionType> actionTypes, List<AreaData> bounds)
    {
        // Cooldowns can leave a group without core options; an empty sequence is fine, since
        // Hottest then returns null.
        foreach (var type in actionTypes.Where(type => !blackboard.SelfHasActionCooldown(type)))
        {
            var entry = blackboard.Configs.GetCoreActionData<AthleteActionData>(type);
            yield return ToOptionalAction(entry, level: 1, new HeatMapCoreActionStrategy(type), blackboard, contexts, bounds);
        }
    }

    private IEnumerable<OptionalAction> SkillsToOptionalActions(
        AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts, List<AthleteActionType> actionTypes, List<AreaData> bounds)
    {
        foreach (var skill in blackboard.SelfAvailableSkills)
        {
            var entry = blackboard.Configs.GetActionData<AthleteActionData>(skill.Id);
            if (actionTypes.Contains(entry.ExecuteType))
            {
                var strategy = new HeatMapSkillStrategy(skill.Id, skill.Level);
                yield return ToOptionalAction(entry, skill.Level, strategy, blackboard, contexts, bounds);
            }
        }
    }

    /// <summary>
    /// The own strategy replaces one of the same type from the tree, because DistinctBy keeps the
    /// first it meets.
    /// </summary>
    private OptionalAction ToOptionalAction(
        AthleteActionData entry,
        int level,
        ITaskStrategy ownStrategy,
        AthleteBlackboard blackboard,
        IReadOnlyList<BTreeContext> contexts,
        List<AreaData> bounds) =>
        new(entry.Id, level, entry.ExecuteType, blackboard.MapStrategies(JoinStrategies(ownStrategy), entry.Id, level, contexts, bounds));

    /// <summary>The option's own strategy first, then those of the tree, one of each type.</summary>
    private List<ITaskStrategy> JoinStrategies(ITaskStrategy ownStrategy) =>
        [.. Strategies.Prepend(ownStrategy).DistinctBy(strategy => strategy.Type)];
}
