using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>Turns a range into a map of steps around the athlete.</summary>
public static class ActionRangeHeatMapFactory
{
    /// <summary>Ring by ring: the order in which the cells are stored decides ties between them.</summary>
    public static HeatMap Create(ActionRangeData range)
    {
        var radius = range.GetMaxRadius();
        var map = new HeatMap(defaultFactor: 0, CellWindow.Around(radius));
        map.SetHeat(Vector2.Zero, range.Center);

        for (var ring = 1; ring <= radius; ring++)
        {
            for (var x = -ring; x <= ring; x++)
            {
                Add(x, -ring);
                Add(x, ring);
            }

            for (var y = 1 - ring; y < ring; y++)
            {
                Add(-ring, y);
                Add(ring, y);
            }
        }

        return map;

        void Add(int x, int y)
        {
            var step = new Vector2(x, y);
            map.SetHeat(step, range.GetFactor(step));
        }
    }

    /// <summary>The rectangle of steps that the range reaches over; none for a range without sectors.</summary>
    public static AreaData? ToArea(ActionRangeData range) => range.Ranges
        .Select(sector => CalculateRangeArea(range, Vector2.Zero, sector))
        .Aggregate((AreaData?)null, (area, sector) => area?.Extend(sector) ?? sector);

    public static AreaData CalculateRangeArea(ActionRangeData range, Vector2 pivot, FactorsVectorData sector)
    {
        Vector2 min = pivot, max = pivot;
        for (int angle = sector.FromAngle, last = angle + sector.Coverage(); angle <= last; angle++)
        {
            var direction = Vector2Extensions.LookAtCartesianAngle((int)((range.CartesianRotation + angle) % 360)).Normalize(1);
            var edge = pivot + (direction * sector.Factors.Count);
            edge.Y = pivot.Y - (edge.Y - pivot.Y);
            min = Vector2.Min(min, edge);
            max = Vector2.Max(max, edge);
        }

        return new AreaData(min.Round(), max.Round());
    }
}
