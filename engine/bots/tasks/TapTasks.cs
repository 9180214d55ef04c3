/*
 * Ranks the action types that a tap on the pass or shot button can stand for, and hands them to
 * MultipleActionsTask through overrides. TapPass holds the ranking, fallback and bounds for
 * passes, while its two sealed subclasses supply only their action types. TapShot settles on a
 * single type instead. Both read the tap's strength from the blackboard on each call and store
 * nothing of their own.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Heatmaps;

namespace Engine.Bots.Tasks;

/// <summary>
/// A pass by button. Teammates in view are tried first, then the half circle, then all; within each, the distance that fits the tap
/// comes first.
/// </summary>
public abstract class TapPass(
    AthleteActionType actionType,
    AthleteActionType[] gentle,
    AthleteActionType[] strong,
    IReadOnlyList<ITaskStrategy>? strategies,
    IReadOnlyList<AthleteGestureType>? gestures)
    : MultipleActionsTask(actionType, strategies, gestures)
{
    protected override List<List<AthleteActionType>> GetExecuteTypesPriority(AthleteBlackboard blackboard)
    {
        var (first, second) = blackboard.TapIntensity == TapIntensityType.Strong ? (strong, gentle) : (gentle, strong);
        // Zip pairs the entries by index, so a strong tap gives strong in view, gentle in view,
        // strong 180, gentle 180, strong 360, gentle 360. It stops at the shorter array: an entry
        // without a partner would silently drop out.
        return [.. first.Zip(second).SelectMany(pair => new List<AthleteActionType>[] { [pair.First], [pair.Second] })];
    }

    /// <summary>
    /// An action id sent with the tap wins; without one, the id of the task's own tap pass type is
    /// used.
    /// </summary>
    protected override Dictionary<HeatMapType, string> GetFallbacks(AthleteBlackboard blackboard) =>
        new() { [HeatMapType.TapPassOutOfRange] = blackboard.PayloadActionId ?? blackboard.GetActionId(ActionType) };

    protected override List<AreaData> TaskBounds(AthleteBlackboard blackboard) => blackboard.BallMoveZones;
}

/// <summary>
/// Both arrays must widen in the same order, because TapPass pairs them by index.
/// </summary>
public sealed class TapPassGrounded(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures) : TapPass(
    AthleteActionType.TapPassGrounded,
    [
        AthleteActionType.TapPassGroundedGentle,
        AthleteActionType.TapPassGrounded180FallbackGentle,
        AthleteActionType.TapPassGrounded360FallbackGentle,
    ],
    [
        AthleteActionType.TapPassGroundedStrong,
        AthleteActionType.TapPassGrounded180FallbackStrong,
        AthleteActionType.TapPassGrounded360FallbackStrong,
    ],
    strategies,
    gestures);

public sealed class TapPassLofted(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures) : TapPass(
    AthleteActionType.TapPassLofted,
    [
        AthleteActionType.TapPassLoftedGentle,
        AthleteActionType.TapPassLofted180FallbackGentle,
        AthleteActionType.TapPassLofted360FallbackGentle,
    ],
    [
        AthleteActionType.TapPassLoftedStrong,
        AthleteActionType.TapPassLofted180FallbackStrong,
        AthleteActionType.TapPassLofted360FallbackStrong,
    ],
    strategies,
    gestures);

/// <summary>A shot by button: along the ground for a short tap, through the air for a long one.</summary>
public sealed class TapShot(IReadOnlyList<ITaskStrategy>? strategies, IReadOnlyList<AthleteGestureType>? gestures)
    : MultipleActionsTask(AthleteActionType.TapShot, strategies, gestures)
{
    protected override List<List<AthleteActionType>> GetExecuteTypesPriority(AthleteBlackboard blackboard)
    {
        // A skill brings its own execute type, so the tap's strength is ignored. If either
        // condition fails, the strength decides below.
        if (blackboard.IsSkillOriented && blackboard.GetPayloadAction() is { } skill)
        {
            return [[skill.ExecuteType]];
        }

        return [[IsStrong(blackboard) ? AthleteActionType.TapShotLofted : AthleteActionType.TapShotGrounded]];
    }

    /// <summary>
    /// Shares the strength test with the ranking, so a long tap stays lofted and a short one
    /// grounded. A skill in the payload plays no part here.
    /// </summary>
    protected override Dictionary<HeatMapType, string> GetFallbacks(AthleteBlackboard blackboard) => new()
    {
        [HeatMapType.TapShotOutOfRange] = blackboard.GetActionId(
            IsStrong(blackboard) ? AthleteActionType.ShotLoftedIntent : AthleteActionType.ShotGroundedIntent),
    };

    protected override List<AreaData> TaskBounds(AthleteBlackboard blackboard) => blackboard.ShotZone;

    private static bool IsStrong(AthleteBlackboard blackboard) => blackboard.TapIntensity == TapIntensityType.Strong;
}
