using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>Where the ball holder can be tackled, weighed by the side from which the athlete comes.</summary>
public class TackleHMap(AthleteBlackboard blackboard, OutcomesActionData action, int actionLevel)
    : ActionHeatMapFactory(blackboard, action, actionLevel, TapRangeFilter.None)
{
    public override GPEResult<HeatMap> Create()
    {
        if (Blackboard.GetBallHolder() is not { } holder)
        {
            return GPEResult.Resolve(Map);
        }

        var approach = Blackboard.GetActionRangeMap(ActionRangeType.TackleDirection, holder);
        Map = Map.Add(SelfRange(RangeType))
            .Clip(TargetCords(holder))
            .MultiplyBy(LevelFactor)
            .MultiplyBy(approach.GetHeat(Blackboard.Self.Cords));
        return GPEResult.Resolve(Map);
    }

    protected virtual List<Vector2> TargetCords(AthleteData holder) => holder.TackleCords();
}

/// <summary>A slide reaches the cells before the holder, not the holder's own.</summary>
public sealed class SlideTackleHMap(AthleteBlackboard blackboard, OutcomesActionData action, int actionLevel)
    : TackleHMap(blackboard, action, actionLevel)
{
    protected override List<Vector2> TargetCords(AthleteData holder) =>
        [holder.Cords + holder.LookAtVector, holder.Cords + (2 * holder.LookAtVector)];
}

/// <summary>The cell of the athlete's short reach that is nearest to the holder: for a tackle that comes too early.</summary>
public class TackleOutOfRangeHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        if (Blackboard.GetBallHolder() is { } holder)
        {
            Map.SetHeat(SelfRange(ActionRangeType.TackleShort).GetInside(holder.Cords), 1);
        }

        return GPEResult.Resolve(Map);
    }
}

public sealed class SlideTackleOutOfRangeHMap(AthleteBlackboard blackboard) : TackleOutOfRangeHMap(blackboard);
