using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>What both kinds of map do with their cells.</summary>
internal static class CellExtensions
{
    public static Vector2 ClosestTo(this ReadOnlySpan<Vector2> cells, Vector2 target)
    {
        if (cells.Length == 0)
        {
            throw new InvalidOperationException($"A map without cells has none near {target}.");
        }

        var closest = cells[0];
        var shortest = float.PositiveInfinity;
        foreach (var cell in cells)
        {
            var distance = cell.DistanceTo(target);
            if (distance < shortest)
            {
                (closest, shortest) = (cell, distance);
            }
        }

        return closest;
    }

    public static bool AnyHeat(this ReadOnlySpan<Vector2> cells, IHeatMap other)
    {
        foreach (var cell in cells)
        {
            if (other.HasHeat(cell))
            {
                return true;
            }
        }

        return false;
    }

    public static HeatMap MultiplyInto(this IHeatMap source, HeatMap product, IHeatMap multipliers, float volume)
    {
        foreach (var cell in source.Cells)
        {
            var heat = source.GetHeat(cell);
            product.SetHeat(cell, multipliers.HasHeat(cell) ? heat * multipliers.GetHeat(cell) / volume : heat);
        }

        return product;
    }

    /// <summary>Whether a way lies in the field of view of somebody who looks along the second vector.</summary>
    public static bool Holds(this ActionFieldOfViewType fieldOfView, Vector2 way, Vector2 lookAtVector)
    {
        // A way of no length has no direction: dividing gives no number, and the comparison is false.
        var length = MathF.Sqrt((way.X * way.X) + (way.Y * way.Y));
        var direction = new Vector2(way.X / length, way.Y / length);
        return (direction.X * lookAtVector.X) + (direction.Y * lookAtVector.Y) > FieldOfView.Cos[fieldOfView];
    }
}
