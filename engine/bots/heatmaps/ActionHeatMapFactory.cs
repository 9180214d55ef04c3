using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>A map that belongs to an action at one of its levels, and to how hard the user tapped for it.</summary>
public abstract class ActionHeatMapFactory(
    AthleteBlackboard blackboard, OutcomesActionData actionData, int actionLevel, TapRangeFilter rangeFilter)
    : HeatMapFactory(blackboard)
{
    private const float GentlePart = 0.5f;

    private (List<AthleteData> Interceptors, HeatMap Map)? _threats;

    protected ActionRangeType RangeType => actionData.RangeType(actionLevel);

    protected AthleteActionType ActionType => ExecuteType;

    protected AthleteActionType ExecuteType => actionData.ExecuteType;

    protected float LevelFactor => actionData.Level(actionLevel).Factor;

    protected bool IsTapTriggered => rangeFilter is TapRangeFilter.TapGentle or TapRangeFilter.TapStrong;

    protected IHeatMap GetFilteredRangeMap() => FilterRange(SelfRange(RangeType));

    protected bool IsWithinIntensityDis(Vector2 cords) => rangeFilter switch
    {
        TapRangeFilter.TapGentle => Blackboard.Self.Cords.DistanceTo(cords) <= SelfRange(RangeType).Radius * GentlePart,
        TapRangeFilter.TapStrong => Blackboard.Self.Cords.DistanceTo(cords) > SelfRange(RangeType).Radius * GentlePart,
        _ => true,
    };

    /// <summary>The reach of all who may stop the ball on its way.</summary>
    protected HeatMap Threats(List<AthleteData> interceptors)
    {
        // Along the ground they are the same for every teammate.
        if (_threats is { } known && known.Interceptors.SequenceEqual(interceptors))
        {
            return known.Map;
        }

        var threats = new HeatMap(defaultFactor: 0);
        foreach (var interceptor in interceptors)
        {
            var reach = interceptor.IsGoalie ? ActionRangeType.GoalieInterceptThreats : ActionRangeType.InterceptThreats;
            threats.AddMax(Blackboard.GetActionRangeMap(reach, interceptor));
        }

        _threats = (interceptors, threats);
        return threats;
    }

    /// <summary>A gentle tap keeps the inner half of the range, a strong one the outer.</summary>
    private IHeatMap FilterRange(IHeatMap rangeMap) => rangeFilter switch
    {
        TapRangeFilter.TapGentle => rangeMap.ClipFromCenter(rangeMap.Radius * GentlePart),
        TapRangeFilter.TapStrong => rangeMap.ClearFromCenter(rangeMap.Radius * GentlePart),
        _ => rangeMap,
    };
}
