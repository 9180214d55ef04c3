namespace Engine.Bots.Heatmaps;

/// <summary>
/// Heats by cell in a flat array, with the cells in numbered slots. A new cell takes the slot that was freed last, or the next one after
/// all others. Bots draw among equally good cells by their place in this order: it is part of what makes a match replayable.
/// </summary>
internal sealed class HeatTable(CellWindow window)
{
    private const float Absent = float.NaN;
    private static readonly Vector2 Hole = new(float.NaN);

    private float[]? _heats;
    private Vector2[] _slots = [];
    private int _used;
    private Stack<int>? _freed;

    public CellWindow Window { get; private set; } = window;

    /// <summary>The stored cells in the order of their slots.</summary>
    public ReadOnlySpan<Vector2> Cells
    {
        get
        {
            var slots = _slots.AsSpan(0, _used);
            return _freed is { Count: > 0 } ? slots.ToArray().Where(cell => !float.IsNaN(cell.X)).ToArray() : slots;
        }
    }

    /// <summary>The heat stored for exactly these coordinates.</summary>
    public bool TryGet(Vector2 cell, out float heat)
    {
        var index = _heats is null ? -1 : Window.IndexOf(cell);
        heat = index < 0 ? Absent : _heats![index];
        return !float.IsNaN(heat) && cell.X == (int)cell.X && cell.Y == (int)cell.Y;
    }

    /// <param name="cell">Whole coordinates.</param>
    /// <param name="heat">A number.</param>
    public void Set(Vector2 cell, float heat)
    {
        _heats ??= Blank(Window);
        var index = Window.IndexOf(cell);
        if (index < 0)
        {
            Widen(Window.Including(cell));
            index = Window.IndexOf(cell);
        }

        if (float.IsNaN(_heats[index]))
        {
            TakeSlot(cell);
        }

        _heats[index] = heat;
    }

    public void Remove(Vector2 cell)
    {
        if (TryGet(cell, out _))
        {
            var slot = _slots.AsSpan(0, _used).IndexOf(cell);
            _slots[slot] = Hole;
            (_freed ??= new Stack<int>()).Push(slot);
            _heats![Window.IndexOf(cell)] = Absent;
        }
    }

    private void TakeSlot(Vector2 cell)
    {
        if (_freed is { Count: > 0 })
        {
            _slots[_freed.Pop()] = cell;
            return;
        }

        if (_used == _slots.Length)
        {
            Array.Resize(ref _slots, Math.Max(64, _used * 2));
        }

        _slots[_used++] = cell;
    }

    private void Widen(CellWindow window)
    {
        var heats = Blank(window);
        foreach (var cell in Cells)
        {
            heats[window.IndexOf(cell)] = _heats![Window.IndexOf(cell)];
        }

        (_heats, Window) = (heats, window);
    }

    private static float[] Blank(CellWindow window)
    {
        var heats = GC.AllocateUninitializedArray<float>(window.Size);
        Array.Fill(heats, Absent);
        return heats;
    }
}
