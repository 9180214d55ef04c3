using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>How safely the ball travels from the athlete to each cell of the opponent gate, and on the way there.</summary>
public class ExtendedShotHMap(AthleteBlackboard blackboard, OutcomesActionData action, int actionLevel, TapRangeFilter rangeFilter)
    : ActionHeatMapFactory(blackboard, action, actionLevel, rangeFilter)
{
    private const float InDirection = 0.7071f;

    public override GPEResult<HeatMap> Create()
    {
        var gate = IsTapTriggered ? GetDirectionalGateCords() : Blackboard.OpponentGateCords;
        if (gate.Count == 0)
        {
            return GPEResult.Resolve(Map);
        }

        Map.AddMax(HeatMapExtensions.GetTravelConeMaxHMap(
            Threats(GetInterceptors(gate)), Blackboard.Self.Cords, gate, targetsFactors: null));
        var range = Blackboard.GetSelfActionRangeMap(RangeType, Blackboard.ShotZone);
        Map = Map.Multiply(range, volume: 1).Clip(range);
        return GPEResult.Resolve(Map);
    }

    public List<AthleteData> GetInterceptors(List<Vector2> gateCords) =>
        [.. Blackboard.GetOpponents().Where(opponent => IsInterceptorInShotDirection(gateCords, opponent))];

    private bool IsInterceptorInShotDirection(List<Vector2> gateCords, AthleteData opponent) =>
        gateCords.Exists(cords => IsInterceptorInShotDirection(cords, opponent));

    /// <summary>The way to the gate counts with its length: the farther the shot, the wider it can be reached.</summary>
    private bool IsInterceptorInShotDirection(Vector2 gateCords, AthleteData opponent)
    {
        var self = Blackboard.Self.Cords;
        var toOpponent = (opponent.Cords - self).Normalize(1);
        var toGate = gateCords - self;
        return (toOpponent.X * toGate.X) + (toOpponent.Y * toGate.Y) > InDirection;
    }

    /// <summary>The part of the gate that the athlete faces, or its nearer edge when the athlete looks past it.</summary>
    private List<Vector2> GetDirectionalGateCords()
    {
        var self = Blackboard.Self.Cords;
        var up = self.AngleTo(Blackboard.OpponentGateUpCorner);
        var bottom = self.AngleTo(Blackboard.OpponentGateBottomCorner);
        var lookAt = Blackboard.SelfLookAt;
        var direction = lookAt.IsWithinRange(up, bottom)
            ? Blackboard.SelfLookAtVector
            : Vector2Extensions.LookAtWorldAngle(lookAt.GetClosestAngle(up, bottom));
        return Blackboard.FilterInDirection(Blackboard.OpponentGateCords, direction, ActionFieldOfViewType.Narrow);
    }
}

/// <summary>The cells of the gate at which the athlete can shoot.</summary>
public sealed class ShotHMap(AthleteBlackboard blackboard, OutcomesActionData action, int actionLevel, TapRangeFilter rangeFilter)
    : ExtendedShotHMap(blackboard, action, actionLevel, rangeFilter)
{
    public override GPEResult<HeatMap> Create()
    {
        var extended = base.Create();
        if (!extended.Ok)
        {
            return extended;
        }

        Map = Map.Clip(Blackboard.OpponentGateHMap()).MultiplyBy(LevelFactor);
        return GPEResult.Resolve(Map);
    }
}

/// <summary>The edge of the shot's reach towards the gate: for a shot from too far away.</summary>
public sealed class ShotOutOfRangeHMap(AthleteBlackboard blackboard, ActionRangeType range) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        var edge = HeatMapExtensions.CreatePerimeterHMap(
            Blackboard.Self.Cords, Blackboard.GetRangeMaxRadius(range), Blackboard.ShotZone);
        return GPEResult.Resolve(MapDistanceTo(GetShotCord(), range).Clip(edge));
    }

    private Vector2 GetShotCord()
    {
        var self = Blackboard.Self;
        var up = self.Cords.AngleTo(Blackboard.OpponentGateUpCorner);
        var bottom = self.Cords.AngleTo(Blackboard.OpponentGateBottomCorner);
        if (self.LookAt.IsWithinRange(up, bottom))
        {
            return Blackboard.OpponentGateCenter;
        }

        return self.LookAt.GetClosestAngle(up, bottom) == up ? Blackboard.OpponentGateUpCorner : Blackboard.OpponentGateBottomCorner;
    }
}
