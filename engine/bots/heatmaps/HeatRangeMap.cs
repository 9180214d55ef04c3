using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>A range's map placed on the board. The relative map is shared by all who face that way, and never changed.</summary>
/// <param name="rotatedHeatMap">Its cells are steps from the pivot, turned to the wanted facing.</param>
/// <param name="pivot">The board point of step (0, 0): a tile, or the tile that is nearest.</param>
/// <param name="bounds">The map ends where none of these areas reaches.</param>
public sealed class HeatRangeMap(HeatMap rotatedHeatMap, Vector2 pivot, List<AreaData> bounds) : IHeatMap
{
    private readonly Cell _pivot = Cell.Nearest(pivot);
    private HeatTable? _table;

    public Vector2 Center => _pivot;

    public List<Vector2> Cords => Table.Cells.ToCords();

    public float Radius => rotatedHeatMap.Radius;

    public float Diameter => rotatedHeatMap.Diameter;

    HeatTable IHeatMap.Table => Table;

    // Most placed maps are only asked for single cells, so the table is made when all cells are asked for.
    private HeatTable Table => _table ??= rotatedHeatMap.Table.Place(_pivot, bounds);

    public float GetHeat(Vector2 cords) => InBounds(cords) ? rotatedHeatMap.GetHeat(cords - Center) : 0;

    /// <summary>A cell that is listed with heat 0 has none.</summary>
    public bool HasHeat(Vector2 cords) => GetHeat(cords) != 0;

    public Vector2 GetInside(Vector2 target) => Table.Cells.ClosestTo(target);

    public bool IsOverlap(IHeatMap other) => Table.Cells.AnyHeat(other.Table);

    public HeatMap Normalize() => new(Table.Select((_, heat) => heat == 0 ? 0 : 1));

    public HeatMap Multiply(IHeatMap multipliers, float volume) => Table.Multiply(multipliers.Table, volume);

    /// <summary>The hottest steps from the pivot, not moved to it.</summary>
    public List<Vector2> GetMaxHeatCords() => rotatedHeatMap.GetMaxHeatCords();

    public bool InBounds(Vector2 cords)
    {
        foreach (var area in bounds)
        {
            if (area.IsInside(cords))
            {
                return true;
            }
        }

        return false;
    }
}
