/*
 * Builds heat maps on demand for one athlete's decision and keeps them for later requests. GetMap
 * looks in a dictionary first and on a miss runs CreateMap or CreateActionMap, which pick a
 * factory and call its Create. Calling those two directly stores nothing, apart from the ball map
 * that CreateMap falls back to. Stored maps are not refreshed when the blackboard changes, so a
 * bank must not outlive the board state it was asked about.
 */
using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>
/// The heat maps of one athlete's decision, each built when it is first asked for. All callers get the same object: combine these maps
/// into new ones, never change them.
/// </summary>
public sealed class HeatMapBank(AthleteBlackboard blackboard)
{
    /// <summary>
    /// Keyed by Id without the level: once a map is made for level 1, a request for level 3 gets
    /// that same map, while CreateActionMap works with the level it is given.
    /// </summary>
    private readonly Dictionary<string, HeatMap?> _actionsMaps = [];
    /// <summary>
    /// A stored null reads like a missing entry, so a map that couldn't be made is tried again on
    /// the next request. Two types can hold the same object, because of the fallback in CreateMap.
    /// </summary>
    private readonly Dictionary<HeatMapType, HeatMap?> _maps = [];

    /// <summary>The map of that name, or null when it can't be made on this board.</summary>
    public HeatMap? GetMap(HeatMapType type) =>
        _maps.GetValueOrDefault(type) ?? (_maps[type] = CreateMap(type).Value);

    /// <summary>Where the action does how well. The level of the first request holds for the whole decision.</summary>
    public HeatMap? GetMap(OutcomesActionData actionData, int level) =>
        _actionsMaps.GetValueOrDefault(actionData.Id) ?? (_actionsMaps[actionData.Id] = CreateActionMap(actionData, level).Value);

    /// <summary>Makes the map anew, or tells why it can't be made.</summary>
    public GPEResult<HeatMap> CreateMap(HeatMapType type)
    {
        // Types without an arm in Factory end here with an error, not an exception, so a new
        // HeatMapType yields no map until it gets an arm there.
        if (Factory(type) is not { } factory)
        {
            return GPEResult.Failure<HeatMap>(GPEErrorCode.NotFound, $"HeatMap not found for {type}");
        }

        // Other errors pass through unchanged. The fallback goes through GetMap, so its result is
        // the shared ball map and not a fresh one, and callers of CreateMap must not change it
        // either. It doesn't loop, since ExtendedFavorBallHMap reads the ball's cords and asks for
        // no holder.
        var result = factory.Create();

        // Without a holder there is no athlete to block: then the athlete goes for the ball.
        return result.Error?.Code == GPEErrorCode.CantFindBallHolder
            ? GPEResult.Resolve(GetMap(HeatMapType.ExtendedFavorBall)!)
            : result;
    }

    /// <inheritdoc cref="CreateMap"/>
    public GPEResult<HeatMap> CreateActionMap(OutcomesActionData actionData, int level) => actionData.ExecuteType switch
    {
        AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent =>
            new PassHMap(blackboard, actionData, level, TapRangeFilter.None, ActionFieldOfViewType.None).Create(),
        AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent =>
            new ShotHMap(blackboard, actionData, level, TapRangeFilter.None).Create(),
        AthleteActionType.TackleIntent => new TackleHMap(blackboard, actionData, level).Create(),
        AthleteActionType.SlideTackleIntent => new SlideTackleHMap(blackboard, actionData, level).Create(),
        _ => GPEResult.Resolve(ToHeatMap(blackboard.GetSelfActionRangeMap(actionData.RangeType(level), bounds: null))),
    };

    /// <summary>
    /// Copies the range into a new HeatMap, so Add changes only the copy. With a default of 0 each
    /// sum is 0 + heat, the range's own heat, and the range's window gives the array room for its
    /// cells from the start.
    /// </summary>
    private static HeatMap ToHeatMap(IHeatMap range) => new HeatMap(defaultFactor: 0, range.Table.Window).Add(range);

    /// <summary>
    /// Makes a new factory for each call, because a factory collects its answer in its own Map.
    /// Only the chosen arm runs, so action data is looked up just for the types that use Core. Tap
    /// passes narrow or widen the view by type: Normal, Wide for 180, None for 360.
    /// TapPassLofted180FallbackGentle, for example, becomes Lofted(TapGentle, Wide), a PassHMap for
    /// PassLoftedIntent.
    /// </summary>
    private HeatMapFactory? Factory(HeatMapType type) => type switch
    {
        HeatMapType.MoveToBall => new MoveToBallHMap(blackboard),
        HeatMapType.MoveToFormation => new MoveToFormationHMap(blackboard),
        HeatMapType.MoveToBallHolderBlock => new MoveToBallHolderBlockHMap(blackboard),
        HeatMapType.MoveToBallGateBlock => new MoveToBallGateBlockHMap(blackboard),
        HeatMapType.MoveToOpponentGate => new MoveToOpponentGateHMap(blackboard),
        HeatMapType.MoveToGateKeep => new MoveToGateKeepHMap(blackboard),
        HeatMapType.ExtendedFavorBall => new ExtendedFavorBallHMap(blackboard),
        HeatMapType.ExtendedFormation => new ExtendedFormationHMap(blackboard),
        HeatMapType.ExtendedBlockBall => new ExtendedBlockBallHMap(blackboard),
        HeatMapType.ExtendedInterceptBall => new ExtendedInterceptBallHMap(blackboard),
        HeatMapType.ExtendedOpponentGate => new ExtendedOpponentGateHMap(blackboard),
        HeatMapType.ExtendedGroundPass => ExtendedPass(AthleteActionType.PassGroundedIntent),
        HeatMapType.ExtendedLoftedPass => ExtendedPass(AthleteActionType.PassLoftedIntent),
        HeatMapType.ExtendedShotShort =>
            new ExtendedShotHMap(blackboard, Core(AthleteActionType.ShotGroundedIntent), actionLevel: 1, TapRangeFilter.None),
        HeatMapType.TeammatesReceivePass => new TeammatesReceivePassHMap(blackboard),
        HeatMapType.Clutter => new ClutterHMap(blackboard),
        HeatMapType.MoveThreats => new MoveThreatsHMap(blackboard),
        HeatMapType.GuardThreats => new GuardThreatsHMap(blackboard),
        HeatMapType.InterceptThreats => new InterceptThreatsHMap(blackboard),
        HeatMapType.TeamFormations => new TeamFormationsHMap(blackboard),
        HeatMapType.TapPassGroundedGentle => Grounded(TapRangeFilter.TapGentle, ActionFieldOfViewType.Normal),
        HeatMapType.TapPassGrounded180FallbackGentle => Grounded(TapRangeFilter.TapGentle, ActionFieldOfViewType.Wide),
        HeatMapType.TapPassGrounded360FallbackGentle => Grounded(TapRangeFilter.TapGentle, ActionFieldOfViewType.None),
        HeatMapType.TapPassGroundedStrong => Grounded(TapRangeFilter.TapStrong, ActionFieldOfViewType.Normal),
        HeatMapType.TapPassGrounded180FallbackStrong => Grounded(TapRangeFilter.TapStrong, ActionFieldOfViewType.Wide),
        HeatMapType.TapPassGrounded360FallbackStrong => Grounded(TapRangeFilter.TapStrong, ActionFieldOfViewType.None),
        HeatMapType.TapPassLoftedGentle => Lofted(TapRangeFilter.TapGentle, ActionFieldOfViewType.Normal),
        HeatMapType.TapPassLofted180FallbackGentle => Lofted(TapRangeFilter.TapGentle, ActionFieldOfViewType.Wide),
        HeatMapType.TapPassLofted360FallbackGentle => Lofted(TapRangeFilter.TapGentle, ActionFieldOfViewType.None),
        HeatMapType.TapPassLoftedStrong => Lofted(TapRangeFilter.TapStrong, ActionFieldOfViewType.Normal),
        HeatMapType.TapPassLofted180FallbackStrong => Lofted(TapRangeFilter.TapStrong, ActionFieldOfViewType.Wide),
        HeatMapType.TapPassLofted360FallbackStrong => Lofted(TapRangeFilter.TapStrong, ActionFieldOfViewType.None),
        HeatMapType.TapPassOutOfRange => new PassOutOfRangeHMap(blackboard),
        HeatMapType.TapShotShort => TapShot(AthleteActionType.ShotGroundedIntent),
        HeatMapType.TapShotLong => TapShot(AthleteActionType.ShotLoftedIntent),
        HeatMapType.TapShotOutOfRange => new ShotOutOfRangeHMap(blackboard, ActionRangeType.ShotGroundedShort),
        HeatMapType.TackleOutOfRange => new TackleOutOfRangeHMap(blackboard),
        HeatMapType.MoveToMoveZone => new MoveToMoveZoneHMap(blackboard),
        HeatMapType.MoveScoreGate => new MoveScoreGateHMap(blackboard),
        HeatMapType.MoveScoreOpponentGate => new MoveScoreOpponentGateHMap(blackboard),
        HeatMapType.MoveScoreFormation => new MoveScoreFormationHMap(blackboard),
        HeatMapType.GuardLevel => new GuardLevelHMap(blackboard),
        HeatMapType.TeamRingFormations => new TeamRingsFormationsHMap(blackboard),
        HeatMapType.SlideTackleOutOfRange => new SlideTackleOutOfRangeHMap(blackboard),
        _ => null,
    };

    private OutcomesActionData Core(AthleteActionType type) => blackboard.GetActionData<OutcomesActionData>(type);

    /// <summary>
    /// Level 1 is fixed here and in the helpers below, which is why GetMap can key these maps by
    /// HeatMapType alone. A level that varied would have to become part of the key.
    /// </summary>
    private ExtendedPassHMap ExtendedPass(AthleteActionType type) =>
        new(blackboard, Core(type), actionLevel: 1, TapRangeFilter.None, ActionFieldOfViewType.None);

    private PassHMap Grounded(TapRangeFilter filter, ActionFieldOfViewType fieldOfView) =>
        new(blackboard, Core(AthleteActionType.PassGroundedIntent), actionLevel: 1, filter, fieldOfView);

    private PassHMap Lofted(TapRangeFilter filter, ActionFieldOfViewType fieldOfView) =>
        new(blackboard, Core(AthleteActionType.PassLoftedIntent), actionLevel: 1, filter, fieldOfView);

    /// <summary>
    /// TapStrong is fixed for both tap shots, so TapShotShort and TapShotLong differ only in the
    /// grounded or lofted action.
    /// </summary>
    private ShotHMap TapShot(AthleteActionType type) => new(blackboard, Core(type), actionLevel: 1, TapRangeFilter.TapStrong);
}
