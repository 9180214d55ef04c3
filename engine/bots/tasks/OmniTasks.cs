/*
 * Supplies the concrete tasks for holding, moving, passing, shooting and tackling, mostly by
 * handing an action type to one of the base tasks. Moves and the single-type passes score one
 * action on one map, and MoveTask then reworks the result in PostTick. PassTask, ShotTask and the
 * two in-range tackles instead let several options compete and name a fallback map for when all
 * are cold. Hold and the out-of-range tackles choose no cell by heat, so their maps only serve
 * those who want to see them.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;

namespace Engine.Bots.Tasks;

/// <summary>
/// Tick comes from HeatMapTask and returns the ready action without reading the map below.
/// </summary>
public sealed class HoldTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : HeatMapTask(AthleteActionType.Hold, strategies, gestures, blockSkills: false)
{
    public override HeatMap GetStrategiesMap(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var map = new HeatMap(defaultFactor: 0);
        // One hot cell on a map that is otherwise at factor 0 shows that the athlete stays where
        // it is.
        map.SetHeat(blackboard.Self.Cords, 1);
        return map;
    }
}

/// <summary>Goes where the strategies say: without sprints for two steps, and without running through others.</summary>
public class MoveTask(
    IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures, AthleteActionType actionType)
    : ActionTask(actionType, strategies, gestures, blockSkills: false)
{
    /// <summary>
    /// The three distances are exclusive upper bounds that MoveType tests in rising order; a new
    /// one must keep that order.
    /// </summary>
    private const float HoldDistance = 0.5f;
    private const float WalkDistance = 1.5f;
    private const float RunDistance = 3.5f;

    protected override BTreeResult<bool> HasPrerequisites(AthleteBlackboard blackboard) => BTreeResult.Success(true);

    /// <summary>
    /// Runs after the target is drawn: it first fits the pace to the distance, then swaps a far
    /// target for the next clear step towards it.
    /// </summary>
    protected override BTreeResult<AthleteAction> PostTick(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result)
    {
        // A failure has no action to rework, and Nitro keeps both its type and its drawn target.
        if (result.Value is not { } action || action.Type == AthleteActionType.Nitro)
        {
            return result;
        }

        var self = blackboard.Self.Cords;
        // Measured to the final target, before the detour is worked out. With a target 6 away and
        // a next step 3 away, the wanted type stays; measured to the step, it would drop to a run.
        var type = MoveType(action.Type, action.To.DistanceTo(self));
        // Joystick input and a loose ball go straight to the target. A target on the athlete's own
        // cell must skip the path search too, because that looks on a ring with a radius of at
        // least 1 and could move the athlete off its place.
        var isOnOwnWay = blackboard.JoystickInput is null && blackboard.GetBallState() != BallState.Loose && action.To != self;
        var to = isOnOwnWay ? MovePathFind.GetClearPathCords(blackboard, action.To) : action.To;
        // The type may have changed, so the id is looked up again to match it. The earlier log
        // steps are carried over to the new result.
        return BTreeResult
            .Success(new AthleteAction(blackboard.Configs.GetCoreID(type), action.Level, type, action.AthleteId, to, action.Payload))
            .AddPrevLogs(result.Logs);
    }

    /// <summary>
    /// A distance of 0.4 gives Hold and 1 gives Walk. At 2 a wanted Walk stays a Walk while
    /// anything else becomes Run, and from 3.5 on the wanted type stands.
    /// </summary>
    private static AthleteActionType MoveType(AthleteActionType wanted, float distance) => distance switch
    {
        < HoldDistance => AthleteActionType.Hold,
        < WalkDistance => AthleteActionType.Walk,
        < RunDistance => wanted == AthleteActionType.Walk ? AthleteActionType.Walk : AthleteActionType.Run,
        _ => wanted,
    };
}

/// <summary>Goes to meet a pass. Near the ball this is a plain run.</summary>
public sealed class ReceivePassIntentTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : MoveTask(strategies, gestures, AthleteActionType.ReceivePassIntent);

public abstract class PassActionTask(
    AthleteActionType actionType, IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : ActionTask(actionType, strategies, gestures, blockSkills: false)
{
    /// <summary>
    /// With no holder the comparison is against null, so a free ball fails here as well.
    /// </summary>
    protected override BTreeResult<bool> HasPrerequisites(AthleteBlackboard blackboard) =>
        blackboard.GetBallHolder()?.Id == blackboard.SelfId
            ? BTreeResult.Success(true)
            : BTreeResult.Failure<bool>(BTreeErrorCode.NotAllowed, "Self can't pass without the ball");
}

public sealed class PassGroundedTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : PassActionTask(AthleteActionType.PassGroundedIntent, strategies, gestures);

public sealed class PassLoftedTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : PassActionTask(AthleteActionType.PassLoftedIntent, strategies, gestures);

/// <summary>Along the ground or through the air, whichever is better.</summary>
public sealed class PassTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : MultipleActionsTask(AthleteActionType.Pass, strategies, gestures)
{
    /// <summary>
    /// Both types share one group, so they compete by heat. If the two core passes tie, the
    /// grounded one wins because it is listed first.
    /// </summary>
    protected override List<List<AthleteActionType>> GetExecuteTypesPriority(AthleteBlackboard blackboard) =>
        [[AthleteActionType.PassGroundedIntent, AthleteActionType.PassLoftedIntent]];

    /// <summary>
    /// Used only when no pass in the group has heat; the lofted pass is then aimed by the
    /// out-of-range map.
    /// </summary>
    protected override Dictionary<HeatMapType, string> GetFallbacks(AthleteBlackboard blackboard) =>
        new() { [HeatMapType.TapPassOutOfRange] = blackboard.GetActionId(AthleteActionType.PassLoftedIntent) };
}

public sealed class ShotTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : MultipleActionsTask(AthleteActionType.Shot, strategies, gestures)
{
    protected override List<List<AthleteActionType>> GetExecuteTypesPriority(AthleteBlackboard blackboard) =>
        [[AthleteActionType.ShotGroundedIntent, AthleteActionType.ShotLoftedIntent]];

    protected override Dictionary<HeatMapType, string> GetFallbacks(AthleteBlackboard blackboard) =>
        new() { [HeatMapType.TapShotOutOfRange] = blackboard.GetActionId(AthleteActionType.ShotLoftedIntent) };

    /// <summary>
    /// Shots are mapped over the shot zone instead of the move zones; the fallback map is read as
    /// it is.
    /// </summary>
    protected override List<AreaData> TaskBounds(AthleteBlackboard blackboard) => blackboard.ShotZone;
}

/// <summary>
/// Competes within a single action type: the core tackle against skills that execute as it, or the
/// core tackle alone when skills are blocked.
/// </summary>
public abstract class TackleActionTask(
    AthleteActionType actionType,
    HeatMapType outOfRange,
    IReadOnlyList<ITaskStrategy>? strategies,
    IReadOnlyList<AthleteGestureType>? gestures,
    bool blockSkills)
    : MultipleActionsTask(actionType, strategies, gestures, blockSkills)
{
    protected override List<List<AthleteActionType>> GetExecuteTypesPriority(AthleteBlackboard blackboard) => [[ActionType]];

    /// <summary>
    /// The fallback keeps the same action type and changes only the map that aims it.
    /// </summary>
    protected override Dictionary<HeatMapType, string> GetFallbacks(AthleteBlackboard blackboard) =>
        new() { [outOfRange] = blackboard.GetActionId(ActionType) };

    /// <summary>
    /// Fails before any map is built, since without a holder there is nobody to tackle.
    /// </summary>
    protected override BTreeResult<bool> HasPrerequisites(AthleteBlackboard blackboard) => blackboard.GetBallHolder() is null
        ? BTreeResult.Failure<bool>(BTreeErrorCode.NotAllowed, "No ball holder found for tackle")
        : BTreeResult.Success(true);
}

public sealed class TackleTask(
    IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures, bool blockSkills)
    : TackleActionTask(AthleteActionType.TackleIntent, HeatMapType.TackleOutOfRange, strategies, gestures, blockSkills);

public sealed class SlideTackleTask(
    IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures, bool blockSkills)
    : TackleActionTask(AthleteActionType.SlideTackleIntent, HeatMapType.SlideTackleOutOfRange, strategies, gestures, blockSkills);

/// <summary>
/// Tick comes from OutOfRangeTask: it scores nothing and aims at the athlete's own cell, using the
/// payload's action id if there is one and the core id otherwise.
/// </summary>
public sealed class TackleOutOfRangeTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : OutOfRangeTask(AthleteActionType.TackleOutOfRange, strategies, gestures)
{
    /// <summary>
    /// Relies on the blackboard having this map, as the null-forgiving operator does no check at
    /// run time.
    /// </summary>
    public override HeatMap GetStrategiesMap(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetMap(HeatMapType.TackleOutOfRange)!;
}

public sealed class SlideTackleOutOfRangeTask(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : OutOfRangeTask(AthleteActionType.SlideTackleOutOfRange, strategies, gestures)
{
    public override HeatMap GetStrategiesMap(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetMap(HeatMapType.SlideTackleOutOfRange)!;
}
