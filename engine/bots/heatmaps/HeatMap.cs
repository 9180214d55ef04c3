namespace Engine.Bots.Heatmaps;

/// <summary>
/// Heats from 0 to 2 for whole cells. Combining maps gives new ones; only <see cref="SetHeat"/> and the adding operations change a map.
/// </summary>
public sealed class HeatMap : IHeatMap
{
    public const float MaxHeat = 2;
    public const float MaxCold = 0;
    public const float MinInvert = 0.05f;

    private readonly HeatTable _map;

    /// <param name="defaultFactor">The heat of every cell that is not stored.</param>
    public HeatMap(float defaultFactor)
        : this(defaultFactor, CellWindow.Board)
    {
    }

    /// <param name="defaultFactor">The heat of every cell that is not stored.</param>
    /// <param name="window">Where the cells will lie. A small map is a fast one.</param>
    internal HeatMap(float defaultFactor, CellWindow window)
        : this(new HeatTable(window, defaultFactor))
    {
    }

    internal HeatMap(HeatTable map) => _map = map;

    public List<Vector2> Cords => _map.Cells.ToCords();

    /// <summary>The hottest cells with their heats.</summary>
    public Dictionary<Vector2, float> GetMaxHeats => GetMaxHeatCords().ToDictionary(cell => cell, GetHeat);

    public Vector2 Center => _map.Extent.Center;

    public float Radius => MathF.Round(_map.Extent.Radius);

    public float Diameter => MathF.Round(2 * _map.Extent.Radius);

    HeatTable IHeatMap.Table => _map;

    internal HeatTable Table => _map;

    /// <summary>What is left of a heat that counts against a cell.</summary>
    public static float HeatInvert(float heat) => MathF.Max(MinInvert, (heat is >= 0 and <= 1 ? 1 : 2) - heat);

    public static float RoundToNearest(float value, float multiple) => (float)Math.Round((double)(value / multiple)) * multiple;

    public void SetHeat(Vector2 cords, float heat) => _map.Set(Cell.Nearest(cords), heat);

    public float GetHeat(Vector2 cords) => Cell.TryGet(cords, out var cell) ? _map.Get(cell) : _map.Default;

    public bool IsInside(Vector2 cords) => Cell.TryGet(cords, out var cell) && _map.TryGet(cell, out _);

    public bool HasHeat(Vector2 cords) => IsInside(cords);

    public float GetMaxHeat()
    {
        var cells = _map.Cells;
        var max = cells.Length == 0 ? _map.Default : MaxCold;
        foreach (var cell in cells)
        {
            max = MathF.Max(max, _map.Get(cell));
        }

        return max;
    }

    public List<Vector2> GetMaxHeatCords()
    {
        var max = GetMaxHeat();
        var hottest = new List<Vector2>();
        foreach (var cell in _map.Cells)
        {
            if (_map.Get(cell).Approximately(max))
            {
                hottest.Add(cell);
            }
        }

        return hottest;
    }

    public Vector2 GetInside(Vector2 target) => _map.Cells.ClosestTo(target);

    public bool IsOverlap(IHeatMap other) => _map.Cells.AnyHeat(other.Table);

    public HeatMap Normalize() => new(_map.Select((_, _) => 1));

    /// <summary>Scales the cells that the other map holds, and keeps the rest.</summary>
    public HeatMap Multiply(IHeatMap multipliers, float volume) => _map.Multiply(multipliers.Table, volume);

    /// <summary>Scales every cell, also by the other map's default.</summary>
    public HeatMap ForceMultiply(IHeatMap multipliers, float volume)
    {
        var factors = multipliers.Table;
        return new HeatMap(_map.Select((cell, heat) => heat * factors.Get(cell) / volume));
    }

    public HeatMap MultiplyBy(float factor) => new(_map.Select((_, heat) => heat * factor));

    /// <summary>Keeps the cells where the other map has heat.</summary>
    public HeatMap Clip(IHeatMap bounds)
    {
        var table = bounds.Table;
        return new HeatMap(_map.Where(cell => table.TryGet(cell, out _)));
    }

    public HeatMap Clip(List<Vector2> bounds)
    {
        var map = new HeatMap(_map.Default, _map.Window);
        foreach (var cell in bounds)
        {
            map.SetHeat(cell, GetHeat(cell));
        }

        return map;
    }

    public HeatMap Remove(IHeatMap bounds)
    {
        var table = bounds.Table;
        return new HeatMap(_map.Where(cell => !table.TryGet(cell, out _)));
    }

    /// <summary>Keeps the cells that lie in view from the pivot. The pivot itself never does.</summary>
    public HeatMap ClipFieldOfView(Vector2 pivot, Vector2 lookAtVector, ActionFieldOfViewType fieldOfView) =>
        new(_map.Where(cell => fieldOfView.Holds(cell - pivot, lookAtVector)));

    /// <summary>The more heat a cell had, the less it gets.</summary>
    public HeatMap Invert() => new(_map.Select(defaultHeat: 1, (_, heat) => HeatInvert(heat)));

    public HeatMap RoundToNearest(float multiple) => new(_map.Select((_, heat) => RoundToNearest(heat, multiple)));

    public HeatMap Add(IHeatMap map)
    {
        var other = map.Table;
        foreach (var cell in Visited(other))
        {
            _map.Set(cell, other.Get(cell) + _map.Get(cell));
        }

        return this;
    }

    public HeatMap AddMax(IHeatMap factors) => Merge(factors.Table, MathF.Max);

    public HeatMap AddMin(IHeatMap factors) => Merge(factors.Table, MathF.Min);

    /// <summary>Scales the cells that both maps hold, and takes over those that only the other one does.</summary>
    public HeatMap FactorEager(IHeatMap factors) => Merge(factors.Table, (factor, own) => factor * own);

    private HeatMap Merge(HeatTable other, Func<float, float, float> merge)
    {
        foreach (var cell in Visited(other))
        {
            var heat = other.Get(cell);
            _map.Set(cell, _map.TryGet(cell, out var own) ? merge(heat, own) : heat);
        }

        return this;
    }

    // A map may be combined with itself: then the cells to visit are those from before the first change.
    private ReadOnlySpan<Cell> Visited(HeatTable other) => ReferenceEquals(other, _map) ? other.Cells.ToArray() : other.Cells;
}
