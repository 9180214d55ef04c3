using System.Collections.Concurrent;
using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>Maps made from shapes: areas, discs, rings and the lines that a ball can take.</summary>
public static class HeatMapExtensions
{
    // All athletes who keep to a ring ask for the same few; the widest are rare and too large to keep.
    private const int LargestKeptReach = 32;
    private static readonly ConcurrentDictionary<(int From, int To), HeatMap> FadingRings = new();

    /// <summary>The cells of an area, as far as they lie within the bounds.</summary>
    public static HeatMap ToHeatMap(this AreaData area, AreaData? bounds = null)
    {
        var map = new HeatMap(defaultFactor: 0);
        for (var x = (int)area.From.X; x <= (int)area.To.X; x++)
        {
            for (var y = (int)area.From.Y; y <= (int)area.To.Y; y++)
            {
                if (bounds?.IsInside(new Vector2(x, y)) ?? true)
                {
                    map.SetHeat(new Vector2(x, y), 1);
                }
            }
        }

        return map;
    }

    public static HeatRangeMap CreateCircleHMap(Vector2 pivot, int radius, List<AreaData> bounds) =>
        new(Around(center: 1, [.. Enumerable.Repeat(1f, radius)]), pivot, bounds);

    /// <summary>The cells at exactly this distance, counted in whole tiles.</summary>
    public static HeatRangeMap CreatePerimeterHMap(Vector2 pivot, int radius, List<AreaData> bounds) =>
        new(Around(center: 0, RingAt(radius)), pivot, bounds);

    /// <summary>A ring that fades outwards until the width.</summary>
    public static HeatRangeMap CreateSpaceRingHMap(Vector2 pivot, int radius, int width, List<AreaData> bounds) =>
        new(FadingRing(radius, Math.Max(radius, width)), pivot, bounds);

    /// <summary>A ring that fades outwards over the stroke.</summary>
    public static HeatRangeMap CreateMovePathRingHMap(Vector2 pivot, int radius, int stroke, List<AreaData> bounds) =>
        new(FadingRing(radius, radius + stroke), pivot, bounds);

    public static HeatMap ClearFromCenter(this IHeatMap origin, float radius)
    {
        var center = origin.Center;
        return new HeatMap(origin.Table.Select(defaultHeat: 0, (cell, heat) => center.DistanceTo(cell) > radius ? heat : 0));
    }

    public static HeatMap ClipFromCenter(this IHeatMap origin, float radius)
    {
        var center = origin.Center;
        return new HeatMap(origin.Table.Select(defaultHeat: 0, (cell, heat) => center.DistanceTo(cell) <= radius ? heat : 0));
    }

    /// <summary>
    /// How safely a ball travels from a point to each of the targets. A threat that a line has met weighs on all of the line behind it.
    /// </summary>
    public static HeatMap GetTravelConeMaxHMap(IHeatMap threats, Vector2 from, List<Vector2> targets, IHeatMap? targetsFactors)
    {
        const float LeastFactor = 0.3f;

        var (cone, threatTable, factors) = (new HeatMap(defaultFactor: 0), threats.Table, targetsFactors?.Table);
        var path = new List<Vector2>();
        foreach (var target in targets)
        {
            path.Clear();
            LinePathData.AddLinePath(from, target, path);
            var highestThreat = 0f;
            foreach (var point in path)
            {
                var cell = Cell.Nearest(point);
                highestThreat = MathF.Max(highestThreat, threatTable.Get(cell));
                cone.Table.Set(cell, MathF.Max(LeastFactor, factors?.Get(cell) ?? 1) * (1 - highestThreat));
            }
        }

        return cone;
    }

    private static HeatMap FadingRing(int from, int to) =>
        to > LargestKeptReach ? Fade((from, to)) : FadingRings.GetOrAdd((from, to), Fade);

    private static HeatMap Fade((int From, int To) ring)
    {
        var factors = RingAt(ring.From);
        var step = 1f / (ring.To - ring.From);
        for (var i = ring.From; i <= ring.To; i++)
        {
            factors.Add(factors[^1] - step);
        }

        // Measured before others see it: several matches share the ring.
        var map = Around(center: 0, factors);
        _ = map.Radius;

        return map;
    }

    private static List<float> RingAt(int radius)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(radius, 1);
        return [.. Enumerable.Repeat(0f, radius - 1), 1];
    }

    private static HeatMap Around(float center, List<float> factors) =>
        ActionRangeHeatMapFactory.Create(new ActionRangeData([new FactorsVectorData(factors, 0, 360)], center));
}
