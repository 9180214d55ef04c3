using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>Where teammates stand: somebody who moves there crowds them.</summary>
public sealed class ClutterHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        Blackboard.GetTeammates().ForEach(teammate => AddMaxActionRangeMap(ActionRangeType.Clutter, teammate));
        return GPEResult.Resolve(Map);
    }
}

public sealed class MoveThreatsHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        Blackboard.GetOpponents().ForEach(opponent => AddMaxActionRangeMap(ActionRangeType.MoveThreats, opponent));
        return GPEResult.Resolve(Map);
    }
}

public sealed class GuardThreatsHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        Blackboard.GetOpponents().ForEach(opponent => AddMaxActionRangeMap(ActionRangeType.GuardThreats, opponent));
        return GPEResult.Resolve(Map);
    }
}

public sealed class InterceptThreatsHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        Blackboard.GetOpponents().ForEach(opponent => AddActionRangeMap(ActionRangeType.InterceptThreats, opponent));
        return GPEResult.Resolve(Map);
    }
}

public sealed class TeammatesReceivePassHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        Blackboard.GetHolderTeammates().ForEach(teammate => AddActionRangeMap(ActionRangeType.ReceivePass, teammate));
        return GPEResult.Resolve(Map);
    }
}

/// <summary>
/// The reach of the opponents near the athlete, weighed by where they stand in its view. Its heat at the athlete says how closely
/// it is guarded.
/// </summary>
public sealed class GuardLevelHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        var directions = SelfRange(ActionRangeType.TackleDirection);
        foreach (var opponent in Blackboard.GetOpponents())
        {
            var distance = opponent.Cords.DistanceTo(Blackboard.Self.Cords);
            if (distance < Blackboard.GetRangeMaxRadius(ActionRangeType.TackleShort))
            {
                AddMaxActionRangeMap(ActionRangeType.TackleShort, opponent, directions.GetHeat(opponent.Cords));
            }
            else if (distance < Blackboard.GetRangeMaxRadius(ActionRangeType.TackleMid))
            {
                AddMaxActionRangeMap(ActionRangeType.TackleMid, opponent, directions.GetHeat(opponent.Cords));
            }
        }

        return GPEResult.Resolve(Map);
    }
}
