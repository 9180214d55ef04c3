namespace Engine.Bots.Heatmaps;

/// <summary>What both kinds of map do with their cells.</summary>
internal static class CellExtensions
{
    public static List<Vector2> ToCords(this ReadOnlySpan<Cell> cells)
    {
        var cords = new List<Vector2>(cells.Length);
        foreach (var cell in cells)
        {
            cords.Add(cell);
        }

        return cords;
    }

    public static Cell ClosestTo(this ReadOnlySpan<Cell> cells, Vector2 target)
    {
        if (cells.Length == 0)
        {
            throw new InvalidOperationException($"A map without cells has none near {target}.");
        }

        var isCell = Cell.TryGet(target, out var targetCell);
        var closest = cells[0];
        var shortest = float.PositiveInfinity;
        foreach (var cell in cells)
        {
            var distance = isCell ? cell.DistanceTo(targetCell) : target.DistanceTo(cell);
            if (distance < shortest)
            {
                (closest, shortest) = (cell, distance);
            }
        }

        return closest;
    }

    public static bool AnyHeat(this ReadOnlySpan<Cell> cells, HeatTable other)
    {
        foreach (var cell in cells)
        {
            if (other.TryGet(cell, out _))
            {
                return true;
            }
        }

        return false;
    }

    public static HeatMap Multiply(this HeatTable source, HeatTable multipliers, float volume) => new(source.Select(
        (cell, heat) => multipliers.TryGet(cell, out var factor) ? heat * factor / volume : heat));

    /// <summary>Whether a way lies in the field of view of an athlete who looks along the second vector.</summary>
    public static bool Holds(this ActionFieldOfViewType fieldOfView, Vector2 way, Vector2 lookAtVector)
    {
        // A way of no length has no direction: dividing gives no number, and the comparison is false.
        var length = MathF.Sqrt((way.X * way.X) + (way.Y * way.Y));
        var direction = new Vector2(way.X / length, way.Y / length);
        return (direction.X * lookAtVector.X) + (direction.Y * lookAtVector.Y) > FieldOfView.Cos[fieldOfView];
    }
}
