/*
 * Turns the places that a formation assigns into heat maps, for the deciding athlete or for the
 * whole team. The single-athlete maps score the MoveScan range, or the whole board, by nearness to
 * that place. The team maps paint zones into the inherited Map, so a factory serves one Create
 * call: a second would paint onto the first result.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Tasks;

namespace Engine.Bots.Heatmaps;

/// <summary>Maps around the place that the formation gives the athlete.</summary>
public abstract class FormationHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    /// <summary>The corner of the board when the formation has no place for this athlete.</summary>
    protected Vector2 FormationCords => Blackboard.GetFormationCords().Value;

    protected IHeatMap FormationZone => Blackboard.GetActionRangeMap(
        Blackboard.Self.IsGoalie ? ActionRangeType.GoalieFormationZone : ActionRangeType.FormationZone, FormationCords);
}

public sealed class MoveToFormationHMap(AthleteBlackboard blackboard) : FormationHMap(blackboard)
{
    public override GPEResult<HeatMap> Create() => GPEResult.Resolve(MapDistanceToArea(FormationZone, ActionRangeType.MoveScan));
}

public sealed class MoveScoreFormationHMap(AthleteBlackboard blackboard) : FormationHMap(blackboard)
{
    /// <summary>
    /// When the zone is out of reach, heat falls over the range's diameter instead of its radius +
    /// 1 as in MoveToFormationHMap. With radius 4, a cell 4 tiles from the goal scores 1 - 4/8 =
    /// 0.5 here and 1 - 4/5 = 0.2 there.
    /// </summary>
    public override GPEResult<HeatMap> Create() => GPEResult.Resolve(MapDistanceScoreArea(FormationZone, ActionRangeType.MoveScan));
}

public sealed class ExtendedFormationHMap(AthleteBlackboard blackboard) : FormationHMap(blackboard)
{
    public override GPEResult<HeatMap> Create() => GPEResult.Resolve(MapExtendedDistanceTo(FormationCords));
}

public sealed class TeamFormationsHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        if (Blackboard.GetTeamFormationCords() is not { Ok: true, Value: { } formations })
        {
            return GPEResult.Failure<HeatMap>(GPEErrorCode.NotFound, $"Formations not found for {Blackboard.Self.Side} team");
        }

        foreach (var cords in formations)
        {
            // Heats add up where zones overlap: 0.3 and 0.4 give 0.7.
            Map.Add(Blackboard.GetActionRangeMap(ActionRangeType.FormationZone, cords));
        }

        return GPEResult.Resolve(Map);
    }
}

public sealed class TeamRingsFormationsHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        foreach (var ring in Blackboard.GetTeamRingsFormation(Blackboard.Self.Side))
        {
            var target = MoveFormationRingStrategy.GetRingTarget(ring, Blackboard);
            // Overlapping zones keep the higher heat, 0.4 out of 0.3 and 0.4, so crowded rings
            // gain nothing.
            Map.AddMax(Blackboard.GetActionRangeMap(ActionRangeType.FormationZone, target));
        }

        return GPEResult.Resolve(Map);
    }
}
