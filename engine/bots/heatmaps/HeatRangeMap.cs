using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>A range's map placed on the board. The relative map is shared by all who face that way, and never changed.</summary>
/// <param name="rotatedHeatMap">Its cells are steps from the pivot, turned to the wanted facing.</param>
/// <param name="pivot">The board point of step (0, 0).</param>
/// <param name="bounds">The map ends where none of these areas reaches.</param>
public sealed class HeatRangeMap(HeatMap rotatedHeatMap, Vector2 pivot, List<AreaData> bounds) : IHeatMap
{
    private readonly HeatMap _rotatedHeatMap = rotatedHeatMap;
    private readonly List<AreaData> _bounds = bounds;
    private Vector2[]? _cells;

    public Vector2 Center { get; } = pivot;

    public List<Vector2> Cords => [.. Cells];

    public float Radius => _rotatedHeatMap.Radius;

    public float Diameter => _rotatedHeatMap.Diameter;

    ReadOnlySpan<Vector2> IHeatMap.Cells => Cells;

    CellWindow IHeatMap.Window => Window;

    // Most placed maps are only asked for single cells, so the list is made when somebody walks it.
    private ReadOnlySpan<Vector2> Cells => _cells ??= Place();

    private CellWindow Window => _rotatedHeatMap.Window.Offset(Center);

    public bool InBounds(Vector2 cords)
    {
        foreach (var area in _bounds)
        {
            if (area.IsInside(cords))
            {
                return true;
            }
        }

        return false;
    }

    public float GetHeat(Vector2 cords) => InBounds(cords) ? _rotatedHeatMap.GetHeat(cords - Center) : 0;

    public bool HasHeat(Vector2 cords) => GetHeat(cords) != 0;

    public Vector2 GetInside(Vector2 target) => Cells.ClosestTo(target);

    public bool IsOverlap(IHeatMap other) => Cells.AnyHeat(other);

    public HeatMap Normalize()
    {
        var map = new HeatMap(defaultFactor: 0, Window);
        foreach (var cell in Cells)
        {
            map.SetHeat(cell, HasHeat(cell) ? 1 : 0);
        }

        return map;
    }

    public HeatMap Multiply(IHeatMap multipliers, float volume) =>
        this.MultiplyInto(new HeatMap(defaultFactor: 0, Window), multipliers, volume);

    /// <summary>The hottest steps from the pivot, not moved to it.</summary>
    public List<Vector2> GetMaxHeatCords() => _rotatedHeatMap.GetMaxHeatCords();

    private Vector2[] Place()
    {
        var steps = _rotatedHeatMap.Cells;
        var cells = new Vector2[steps.Length];
        var count = 0;
        foreach (var step in steps)
        {
            var cell = step + Center;
            if (InBounds(cell))
            {
                cells[count++] = cell;
            }
        }

        return count == cells.Length ? cells : cells[..count];
    }
}
