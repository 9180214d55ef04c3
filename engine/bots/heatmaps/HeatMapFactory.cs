using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Tasks;

namespace Engine.Bots.Heatmaps;

/// <summary>Answers one question about the board for the deciding athlete, as a heat map. Made for one answer.</summary>
public abstract class HeatMapFactory(AthleteBlackboard blackboard)
{
    public const float MaxHeat = 1;

    protected AthleteBlackboard Blackboard { get; } = blackboard;

    /// <summary>The map under construction.</summary>
    protected HeatMap Map { get; set; } = new(defaultFactor: 0);

    public abstract GPEResult<HeatMap> Create();

    /// <summary>1 at the place itself, falling to 0 at the scale and below it beyond.</summary>
    public static float DistanceScore(Vector2 from, Vector2 to, float scale) => DistanceScore(to.DistanceTo(from), scale);

    /// <summary>Scores every cell of the bounds by its distance to their cell nearest to the target.</summary>
    public static HeatMap MapDistanceTo(Vector2 target, IHeatMap bounds) =>
        ScoreDistance(bounds, bounds.GetInside(target), bounds.Radius + 1);

    /// <summary>The same, over some of the map's diameters.</summary>
    public static HeatMap MapDistanceScore(Vector2 target, IHeatMap origin, float scaleFactor) =>
        ScoreDistance(origin, origin.GetInside(target), origin.Diameter * scaleFactor);

    /// <summary>Scales a map by how near each of its cells is to one of the targets.</summary>
    public static HeatMap FactorDistanceToCords(HeatMap previous, List<Vector2> targets) =>
        MoveRingStrategy.FactorDistanceToCords(previous, targets, previous.Diameter);

    protected HeatMap AddActionRangeMap(ActionRangeType type, AthleteData athlete) =>
        Map.Add(Blackboard.GetActionRangeMap(type, athlete, Blackboard.ShotZone));

    protected HeatMap AddMaxActionRangeMap(ActionRangeType type, AthleteData athlete, float factor = 1)
    {
        IHeatMap range = Blackboard.GetActionRangeMap(type, athlete, Blackboard.ShotZone);
        return Map.AddMax(IsOne(factor) ? range : new HeatMap(defaultFactor: 0, range.Table.Window).Add(range).MultiplyBy(factor));
    }

    /// <summary>Over the whole board, falling with the distance to the target.</summary>
    protected HeatMap MapExtendedDistanceTo(Vector2 target)
    {
        var area = new AreaData(Vector2.Zero, new Vector2(Blackboard.Board.Size.Width, Blackboard.Board.Size.Height));
        var goal = area.GetInside(target);
        var map = new HeatMap(defaultFactor: 0);
        foreach (var cell in area.Cords)
        {
            map.SetHeat(cell, DistanceScore(cell, goal, area.Radius));
        }

        return map;
    }

    protected HeatMap MapDistanceTo(Vector2 target, ActionRangeType rangeType) => MapDistanceTo(target, SelfRange(rangeType));

    protected HeatMap MapDistanceToArea(IHeatMap area, ActionRangeType boundsRangeType) =>
        MapDistanceToArea(area, SelfRange(boundsRangeType));

    /// <summary>Inside the area its own heat holds; outside, the heat falls towards the far side of the athlete.</summary>
    protected HeatMap MapDistanceToArea(IHeatMap area, IHeatMap bounds)
    {
        if (!bounds.IsOverlap(area))
        {
            return MapDistanceTo(area.Center, bounds);
        }

        var self = Blackboard.Self.Cords;
        var goal = bounds.GetInside(area.Center);
        var far = self - ((area.Center - self).Normalize(1) * bounds.Radius);
        return ScoreOutside(area, bounds, goal, goal.DistanceTo(far));
    }

    /// <summary>Scores the athlete's whole range by the distance to its cell nearest to the target.</summary>
    protected HeatMap MapDistanceScore(Vector2 target, ActionRangeType rangeType)
    {
        var range = SelfRange(rangeType).Normalize();
        var goal = range.GetInside(target);
        var diameter = range.Diameter;
        foreach (var cell in range.Cords)
        {
            range.SetHeat(cell, DistanceScore(cell, goal, diameter));

            // The range shrinks with each cell that scores nothing, and the others are measured by what is left of it.
            if (!range.IsInside(cell))
            {
                diameter = range.Diameter;
            }
        }

        return range;
    }

    protected HeatMap MapDistanceScoreArea(IHeatMap area, ActionRangeType boundsRangeType)
    {
        var bounds = SelfRange(boundsRangeType);
        return bounds.IsOverlap(area)
            ? ScoreOutside(area, bounds, bounds.GetInside(area.Center), bounds.Diameter)
            : MapDistanceScore(area.Center, boundsRangeType);
    }

    protected IHeatMap SelfRange(ActionRangeType type) => Blackboard.GetSelfActionRangeMap(type, bounds: null);

    private static HeatMap ScoreDistance(IHeatMap bounds, Vector2 goal, float scale)
    {
        var goalCell = Cell.Nearest(goal);
        return new HeatMap(bounds.Table.Select(defaultHeat: 0, (cell, _) => DistanceScore(cell.DistanceTo(goalCell), scale)));
    }

    private static HeatMap ScoreOutside(IHeatMap area, IHeatMap bounds, Vector2 goal, float scale)
    {
        var goalCell = Cell.Nearest(goal);
        var inner = area.Table;
        return new HeatMap(bounds.Table.Select(
            (cell, _) => inner.TryGet(cell, out var heat) ? heat : DistanceScore(cell.DistanceTo(goalCell), scale)));
    }

    // A map of two neighbours has no diameter; its best cell still is its best cell.
    private static float DistanceScore(float distance, float scale) => distance == 0 ? MaxHeat : MaxHeat - (distance / scale);

    private static bool IsOne(float factor) =>
        MathF.Abs(1 - factor) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(factor), 1), 8 * float.Epsilon);
}
