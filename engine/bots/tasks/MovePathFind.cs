using Engine.Board.Configs;
using Engine.Bots.Heatmaps;

namespace Engine.Bots.Tasks;

/// <summary>Finds the next steps of a way that does not lead through other athletes.</summary>
public static class MovePathFind
{
    private const int Stroke = 2;

    /// <summary>The best of these cells, of equally good ones that nearest to the own gate. The target itself when all are taken.</summary>
    public static Vector2 GetClearPathCords(AthleteBlackboard blackboard, Vector2 target)
    {
        var range = MoveRange(blackboard);
        var cells = GetClearPathMap(blackboard, target).GetMaxHeatCords();
        return cells.Count == 0 ? target : range.GetInside(cells.ClosestTo(blackboard.GateCenter));
    }

    /// <summary>The cells to which the athlete can go next: the better, the nearer to the target and the farther from others.</summary>
    public static HeatMap GetClearPathMap(AthleteBlackboard blackboard, Vector2 target)
    {
        var range = MoveRange(blackboard);
        var self = blackboard.Self.Cords;
        var radius = Math.Max(1, Math.Min((int)range.Radius, (int)self.DistanceTo(target)));
        var ring = new HeatMap(defaultFactor: 0, range.Table.Window)
            .Add(HeatMapExtensions.CreateMovePathRingHMap(self, radius, Stroke, blackboard.MoveZones));
        return blackboard.KeepOthersSpace(HeatMapFactory.MapDistanceScore(target, ring, scaleFactor: 2));
    }

    private static IHeatMap MoveRange(AthleteBlackboard blackboard) =>
        blackboard.GetSelfActionRangeMap(ActionRangeType.Move, bounds: null);
}
