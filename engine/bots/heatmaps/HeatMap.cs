using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>
/// Heats from 0 to 2 for whole cells. Combining maps gives new ones; only <see cref="SetHeat"/> and the adding operations change a map.
/// </summary>
public sealed class HeatMap : IHeatMap
{
    public const float MaxHeat = 2;
    public const float MaxCold = 0;
    public const float MinInvert = 0.05f;

    private const float Same = 0.001f;

    private readonly float _default;
    private readonly HeatTable _map;

    /// <param name="defaultFactor">The heat of every cell that is not stored.</param>
    public HeatMap(float defaultFactor)
        : this(defaultFactor, CellWindow.Board)
    {
    }

    internal HeatMap(float defaultFactor, CellWindow window)
    {
        _default = defaultFactor;
        _map = new HeatTable(window);
    }

    public List<Vector2> Cords => [.. Cells];

    public Vector2 Center
    {
        get
        {
            var cells = Cells;
            if (cells.Length == 0)
            {
                return Vector2.Zero;
            }

            var sum = Vector2.Zero;
            foreach (var cell in cells)
            {
                sum += cell;
            }

            return sum / cells.Length;
        }
    }

    public float Radius => MathF.Round(RawRadius());

    public float Diameter => MathF.Round(2 * RawRadius());

    /// <summary>The hottest cells with their heats.</summary>
    public Dictionary<Vector2, float> GetMaxHeats => GetMaxHeatCords().ToDictionary(cell => cell, GetHeat);

    ReadOnlySpan<Vector2> IHeatMap.Cells => Cells;

    CellWindow IHeatMap.Window => _map.Window;

    internal ReadOnlySpan<Vector2> Cells => _map.Cells;

    internal CellWindow Window => _map.Window;

    /// <summary>What is left of a heat that counts against a cell.</summary>
    public static float HeatInvert(float heat) => MathF.Max(MinInvert, (heat is >= 0 and <= 1 ? 1 : 2) - heat);

    public static float RoundToNearest(float value, float multiple) => (float)Math.Round((double)(value / multiple)) * multiple;

    public void SetHeat(Vector2 cords, float heat)
    {
        var cell = cords.Round();

        // The absolute value is compared and the clamped one stored: on a map without heat, -1 becomes a cell with heat 0. Such cells
        // count where maps are walked.
        if (MathF.Abs(MathF.Abs(heat) - _default) < Same)
        {
            _map.Remove(cell);
        }
        else
        {
            _map.Set(cell, heat > MaxCold ? MathF.Min(heat, MaxHeat) : MaxCold);
        }
    }

    public float GetHeat(Vector2 cords) => _map.TryGet(cords, out var heat) ? heat : _default;

    public bool IsInside(Vector2 cords) => _map.TryGet(cords, out _);

    public bool HasHeat(Vector2 cords) => IsInside(cords);

    public float GetMaxHeat()
    {
        var cells = Cells;
        if (cells.Length == 0)
        {
            return _default;
        }

        var max = MaxCold;
        foreach (var cell in cells)
        {
            max = MathF.Max(max, GetHeat(cell));
        }

        return max;
    }

    public List<Vector2> GetMaxHeatCords()
    {
        var max = GetMaxHeat();
        var hottest = new List<Vector2>();
        foreach (var cell in Cells)
        {
            if (MathF.Abs(GetHeat(cell) - max) < Same)
            {
                hottest.Add(cell);
            }
        }

        return hottest;
    }

    public Vector2 GetInside(Vector2 target) => Cells.ClosestTo(target);

    public bool IsOverlap(IHeatMap other) => Cells.AnyHeat(other);

    public HeatMap Normalize()
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            map.SetHeat(cell, 1);
        }

        return map;
    }

    /// <summary>Scales the cells that the other map holds, and keeps the rest.</summary>
    public HeatMap Multiply(IHeatMap multipliers, float volume) => this.MultiplyInto(Like(), multipliers, volume);

    /// <summary>Scales every cell, also by the other map's default.</summary>
    public HeatMap ForceMultiply(IHeatMap multipliers, float volume)
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            map.SetHeat(cell, GetHeat(cell) * multipliers.GetHeat(cell) / volume);
        }

        return map;
    }

    public HeatMap MultiplyBy(float factor)
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            map.SetHeat(cell, GetHeat(cell) * factor);
        }

        return map;
    }

    /// <summary>Keeps the cells where the other map has heat.</summary>
    public HeatMap Clip(IHeatMap bounds)
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            if (bounds.HasHeat(cell))
            {
                map.SetHeat(cell, GetHeat(cell));
            }
        }

        return map;
    }

    public HeatMap Clip(List<Vector2> bounds)
    {
        var map = Like();
        foreach (var cell in bounds)
        {
            map.SetHeat(cell, GetHeat(cell));
        }

        return map;
    }

    public HeatMap Remove(IHeatMap bounds)
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            if (!bounds.HasHeat(cell))
            {
                map.SetHeat(cell, GetHeat(cell));
            }
        }

        return map;
    }

    /// <summary>Keeps the cells that lie in view from the pivot. The pivot itself never does.</summary>
    public HeatMap ClipFieldOfView(Vector2 pivot, Vector2 lookAtVector, ActionFieldOfViewType fieldOfView)
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            if (fieldOfView.Holds(cell - pivot, lookAtVector))
            {
                map.SetHeat(cell, GetHeat(cell));
            }
        }

        return map;
    }

    /// <summary>The more heat a cell had, the less it gets.</summary>
    public HeatMap Invert()
    {
        var map = new HeatMap(defaultFactor: 1, Window);
        foreach (var cell in Cells)
        {
            map.SetHeat(cell, HeatInvert(GetHeat(cell)));
        }

        return map;
    }

    public HeatMap RoundToNearest(float multiple)
    {
        var map = Like();
        foreach (var cell in Cells)
        {
            map.SetHeat(cell, RoundToNearest(GetHeat(cell), multiple));
        }

        return map;
    }

    public HeatMap Add(IHeatMap map)
    {
        foreach (var cell in Visited(map))
        {
            SetHeat(cell, map.GetHeat(cell) + GetHeat(cell));
        }

        return this;
    }

    public HeatMap AddMax(IHeatMap factors)
    {
        foreach (var cell in Visited(factors))
        {
            var heat = factors.GetHeat(cell);
            SetHeat(cell, _map.TryGet(cell, out var own) ? MathF.Max(heat, own) : heat);
        }

        return this;
    }

    public HeatMap AddMin(IHeatMap factors)
    {
        foreach (var cell in Visited(factors))
        {
            var heat = factors.GetHeat(cell);
            SetHeat(cell, _map.TryGet(cell, out var own) ? MathF.Min(heat, own) : heat);
        }

        return this;
    }

    public HeatMap FactorEager(IHeatMap factors)
    {
        foreach (var cell in Visited(factors))
        {
            var heat = factors.GetHeat(cell);
            SetHeat(cell, _map.TryGet(cell, out var own) ? heat * own : heat);
        }

        return this;
    }

    // A map may be combined with itself: then the cells to visit are those from before the first change.
    private ReadOnlySpan<Vector2> Visited(IHeatMap other) => ReferenceEquals(other, this) ? Cells.ToArray() : other.Cells;

    private HeatMap Like() => new(_default, Window);

    private float RawRadius()
    {
        var cells = Cells;
        if (cells.Length == 0)
        {
            return 0;
        }

        var center = Center;
        var farthest = 0f;
        foreach (var cell in cells)
        {
            farthest = MathF.Max(farthest, center.DistanceTo(cell));
        }

        return farthest - 0.5f;
    }
}
