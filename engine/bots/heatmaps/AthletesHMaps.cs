using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>What each of some athletes does to the cells around it; where they meet, the strongest counts.</summary>
public abstract class AthletesHMap(AthleteBlackboard blackboard, ActionRangeType rangeType) : HeatMapFactory(blackboard)
{
    protected abstract List<AthleteData> Athletes { get; }

    public override GPEResult<HeatMap> Create()
    {
        Athletes.ForEach(athlete => AddMaxActionRangeMap(rangeType, athlete));
        return GPEResult.Resolve(Map);
    }
}

/// <summary>Where teammates stand: an athlete who moves there crowds them.</summary>
public sealed class ClutterHMap(AthleteBlackboard blackboard) : AthletesHMap(blackboard, ActionRangeType.Clutter)
{
    protected override List<AthleteData> Athletes => Blackboard.GetTeammates();
}

public sealed class MoveThreatsHMap(AthleteBlackboard blackboard) : AthletesHMap(blackboard, ActionRangeType.MoveThreats)
{
    protected override List<AthleteData> Athletes => Blackboard.GetOpponents();
}

public sealed class GuardThreatsHMap(AthleteBlackboard blackboard) : AthletesHMap(blackboard, ActionRangeType.GuardThreats)
{
    protected override List<AthleteData> Athletes => Blackboard.GetOpponents();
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
