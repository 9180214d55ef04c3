using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>How safely the ball travels from the athlete to each cell at which a teammate can receive it.</summary>
public class ExtendedPassHMap(
    AthleteBlackboard blackboard, OutcomesActionData action, int actionLevel, TapRangeFilter rangeFilter, ActionFieldOfViewType fieldOfView)
    : ActionHeatMapFactory(blackboard, action, actionLevel, rangeFilter)
{
    /// <summary>The receiving zones of all teammates who can be passed to.</summary>
    protected HeatMap TeammatesReceive { get; } = new(defaultFactor: 0);

    public override GPEResult<HeatMap> Create()
    {
        var self = Blackboard.Self.Cords;
        var passArea = GetFilteredRangeMap();
        foreach (var teammate in Blackboard.GetTeammates())
        {
            if (IsTapTriggered && !Blackboard.IsAthleteInSelfDirection(teammate, fieldOfView))
            {
                continue;
            }

            var receive = Blackboard.GetActionRangeMap(ActionRangeType.ReceivePass, teammate);
            if (!receive.IsOverlap(passArea) || !IsWithinIntensityDis(teammate.Cords))
            {
                continue;
            }

            // A ball is received best with the opponent gate in front.
            var towardsGate = teammate.Cords.AngleTo(Blackboard.OpponentGateCenter);
            var rated = receive.Multiply(
                Blackboard.GetActionRangeMap(ActionRangeType.ReceivePassDirection, teammate.Cords, towardsGate), volume: 1);
            TeammatesReceive.Add(rated);
            Map.AddMax(HeatMapExtensions.GetTravelConeMaxHMap(Threats(GetInterceptors(teammate)), self, receive.Cords, rated));
        }

        if (IsTapTriggered)
        {
            Map = Map.ClipFieldOfView(self, Blackboard.SelfLookAtVector, fieldOfView);
        }

        Map = Map.Clip(passArea).Multiply(passArea, volume: 1);
        return GPEResult.Resolve(Map);
    }

    /// <summary>The opponents who can reach a pass to this teammate. A lofted ball is only in reach where it starts and ends.</summary>
    public List<AthleteData> GetInterceptors(AthleteData teammate) => ExecuteType switch
    {
        AthleteActionType.PassGroundedIntent => Blackboard.GetOpponents(),
        AthleteActionType.PassLoftedIntent =>
            [.. Blackboard.GetOpponents().Where(opponent => IsInVicinity(opponent, [Blackboard.Self, teammate]))],
        _ => [],
    };

    private bool IsInVicinity(AthleteData opponent, List<AthleteData> teammates)
    {
        var reach = Blackboard.GetActionRangeMap(ActionRangeType.InterceptThreats, opponent);
        return teammates.Exists(teammate => reach.HasHeat(teammate.Cords));
    }
}

/// <summary>The cells to which a pass can really be played: within reach, and a teammate can receive it there.</summary>
public sealed class PassHMap(
    AthleteBlackboard blackboard, OutcomesActionData action, int actionLevel, TapRangeFilter rangeFilter, ActionFieldOfViewType fieldOfView)
    : ExtendedPassHMap(blackboard, action, actionLevel, rangeFilter, fieldOfView)
{
    public override GPEResult<HeatMap> Create()
    {
        var extended = base.Create();
        if (!extended.Ok)
        {
            return extended;
        }

        Map = Map.Clip(SelfRange(RangeType)).Clip(TeammatesReceive).MultiplyBy(LevelFactor);
        return GPEResult.Resolve(Map);
    }
}

/// <summary>The edge of the short pass, best where no opponent stands: for a pass without a receiver.</summary>
public sealed class PassOutOfRangeHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create()
    {
        var reach = Blackboard.GetRangeMaxRadius(ActionRangeType.PassGroundedShort) - 1;
        Map.Add(HeatMapExtensions.CreatePerimeterHMap(Blackboard.Self.Cords, reach, Blackboard.ShotZone));
        return GPEResult.Resolve(Map.Multiply(Blackboard.GetMap(HeatMapType.GuardThreats)!, volume: 1));
    }
}
