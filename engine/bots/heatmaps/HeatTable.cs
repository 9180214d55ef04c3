using Engine.Board.Configs;

namespace Engine.Bots.Heatmaps;

/// <summary>
/// Heats by cell in a flat array, with the cells in numbered slots. A new cell takes the slot that was freed last, or the next one after
/// all others. Bots draw among equally good cells by their place in this order: it is part of what makes a match replayable.
/// </summary>
internal sealed class HeatTable(CellWindow window, float defaultHeat)
{
    // Zero stands for a cell that is not stored, so that a new array is an empty map. A stored cell without heat holds -0.
    private const float Cold = -0f;
    private static readonly Cell Hole = new(int.MinValue, int.MinValue);

    private float[]? _heats;
    private Cell[] _slots = [];
    private int _used;
    private bool _areSlotsShared;
    private Stack<int>? _freed;
    private (Vector2 Center, float Radius)? _extent;

    /// <summary>The heat of every cell that is not stored.</summary>
    public float Default { get; } = defaultHeat;

    public CellWindow Window { get; private set; } = window;

    /// <summary>The cells in the order of their slots. Valid until the table changes.</summary>
    public ReadOnlySpan<Cell> Cells
    {
        get
        {
            var slots = _slots.AsSpan(0, _used);
            return _freed is { Count: > 0 } ? slots.ToArray().Where(cell => cell != Hole).ToArray() : slots;
        }
    }

    /// <summary>The middle of all cells, and how far they reach from it, less half a tile. Measured once for shared maps.</summary>
    public (Vector2 Center, float Radius) Extent => _extent ??= Measure();

    public bool TryGet(Cell cell, out float heat)
    {
        var index = _heats is null ? -1 : Window.IndexOf(cell);
        heat = index < 0 ? 0 : _heats![index];
        return IsStored(heat);
    }

    public float Get(Cell cell) => TryGet(cell, out var heat) ? heat : Default;

    /// <summary>Stores a heat between 0 and 2. A heat like the default's removes the cell.</summary>
    public void Set(Cell cell, float heat)
    {
        if (IsDefault(heat))
        {
            Remove(cell);
            return;
        }

        _heats ??= new float[Window.Size];
        var index = Window.IndexOf(cell);
        if (index < 0)
        {
            Widen(Window.Including(cell));
            index = Window.IndexOf(cell);
        }

        if (!IsStored(_heats[index]))
        {
            TakeSlot(cell);
        }

        _heats[index] = Clamp(heat);
    }

    /// <summary>A table of the same cells with other heats, in the same order.</summary>
    public HeatTable Select(Func<Cell, float, float> change) => Select(Default, change);

    public HeatTable Select(float defaultHeat, Func<Cell, float, float> change)
    {
        var table = new HeatTable(Window, defaultHeat);
        var cells = Cells;
        if (cells.Length == 0)
        {
            return table;
        }

        // The result has the same window and no cell twice, so each one goes straight to its place. Most changes keep all cells: then
        // both tables share the list of them.
        var heats = new float[Window.Size];
        Cell[]? slots = null;
        var used = 0;
        foreach (var cell in cells)
        {
            var index = Window.IndexOf(cell);
            var stored = _heats![index];
            var heat = change(cell, IsStored(stored) ? stored : Default);
            if (table.IsDefault(heat))
            {
                slots ??= cells.ToArray();
                continue;
            }

            heats[index] = Clamp(heat);
            if (slots is not null)
            {
                slots[used] = cell;
            }

            used++;
        }

        if (slots is null && _freed is not { Count: > 0 })
        {
            slots = _slots;
            _areSlotsShared = table._areSlotsShared = true;
        }

        (table._heats, table._slots, table._used) = (heats, slots ?? cells.ToArray(), used);
        return table;
    }

    public HeatTable Where(Func<Cell, bool> isKept)
    {
        var rest = Default;
        return Select((cell, heat) => isKept(cell) ? heat : rest);
    }

    /// <summary>
    /// The same cells around a pivot on the board, as far as one of the areas holds them. Those without heat stay listed.
    /// </summary>
    public HeatTable Place(Cell pivot, List<AreaData> bounds)
    {
        var table = new HeatTable(Window.Offset(pivot), defaultHeat: 0);
        if (_heats is null)
        {
            return table;
        }

        var isWhole = bounds.Exists(area => area.IsInside(table.Window.First) && area.IsInside(table.Window.Last));
        var heats = new float[_heats.Length];
        var slots = new Cell[_used];
        var used = 0;
        foreach (var step in Cells)
        {
            var cell = step + pivot;
            if (isWhole || IsInside(cell, bounds))
            {
                // Adding 0 makes 0 of -0, and so of a cell without heat one that is not stored.
                var index = Window.IndexOf(step);
                heats[index] = _heats[index] + 0f;
                slots[used++] = cell;
            }
        }

        (table._heats, table._slots, table._used) = (heats, slots, used);
        return table;
    }

    private static bool IsInside(Vector2 cell, List<AreaData> bounds)
    {
        foreach (var area in bounds)
        {
            if (area.IsInside(cell))
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsStored(float heat) => BitConverter.SingleToInt32Bits(heat) != 0;

    private static float Clamp(float heat) => heat > 0 ? MathF.Min(heat, HeatMap.MaxHeat) : Cold;

    // The absolute value is compared and the clamped one stored: on a map without heat, -1 becomes a cell with heat 0.
    private bool IsDefault(float heat) => MathF.Abs(heat).Approximately(Default);

    private void Remove(Cell cell)
    {
        if (TryGet(cell, out _))
        {
            OwnSlots(_slots.Length);
            var slot = _slots.AsSpan(0, _used).IndexOf(cell);
            _slots[slot] = Hole;
            (_freed ??= new Stack<int>()).Push(slot);
            _heats![Window.IndexOf(cell)] = 0;
            _extent = null;
        }
    }

    private void TakeSlot(Cell cell)
    {
        _extent = null;
        if (_freed is { Count: > 0 })
        {
            OwnSlots(_slots.Length);
            _slots[_freed.Pop()] = cell;
            return;
        }

        OwnSlots(_used == _slots.Length ? Math.Max(64, _used * 2) : _slots.Length);
        _slots[_used++] = cell;
    }

    private void OwnSlots(int length)
    {
        if (_areSlotsShared || length != _slots.Length)
        {
            var slots = new Cell[length];
            _slots.AsSpan(0, _used).CopyTo(slots);
            (_slots, _areSlotsShared) = (slots, false);
        }
    }

    private (Vector2 Center, float Radius) Measure()
    {
        var cells = Cells;
        if (cells.Length == 0)
        {
            return default;
        }

        var sum = Vector2.Zero;
        foreach (var cell in cells)
        {
            sum += cell;
        }

        var center = sum / cells.Length;
        var farthest = 0f;
        foreach (var cell in cells)
        {
            farthest = MathF.Max(farthest, center.DistanceTo(cell));
        }

        return (center, farthest - 0.5f);
    }

    private void Widen(CellWindow window)
    {
        var heats = new float[window.Size];
        foreach (var cell in Cells)
        {
            heats[window.IndexOf(cell)] = _heats![Window.IndexOf(cell)];
        }

        (_heats, Window) = (heats, window);
    }
}
