namespace Engine.Bots.Heatmaps;

/// <summary>A whole cell: a tile of the board, or a step from a pivot.</summary>
internal readonly record struct Cell(int X, int Y)
{
    public static implicit operator Vector2(Cell cell) => new(cell.X, cell.Y);

    public static Cell operator +(Cell a, Cell b) => new(a.X + b.X, a.Y + b.Y);

    /// <summary>The cell at exactly these coordinates, if they are whole.</summary>
    public static bool TryGet(Vector2 cords, out Cell cell)
    {
        cell = new Cell((int)cords.X, (int)cords.Y);
        return cell.X == cords.X && cell.Y == cords.Y;
    }

    public static Cell Nearest(Vector2 cords) => TryGet(cords, out var cell) ? cell : At(cords.Round());

    /// <summary>The board's distance. Whole differences need no rounding.</summary>
    public float DistanceTo(Cell other)
    {
        int x = X - other.X, y = Y - other.Y;
        return MathF.Sqrt((x * x) + (y * y));
    }

    private static Cell At(Vector2 whole) => new((int)whole.X, (int)whole.Y);
}

/// <summary>The rectangle of cells for which a map has room in its array.</summary>
internal readonly record struct CellWindow(int Left, int Top, int Width, int Height)
{
    /// <summary>The board of 56 by 27 tiles, with the one column and row more that whole-board maps reach.</summary>
    public static readonly CellWindow Board = new(0, 0, 57, 28);

    public int Size => Width * Height;

    public Cell First => new(Left, Top);

    public Cell Last => new(Left + Width - 1, Top + Height - 1);

    /// <summary>All steps from (0, 0) that go no farther than the reach in either direction.</summary>
    public static CellWindow Around(int reach) => new(-reach, -reach, (2 * reach) + 1, (2 * reach) + 1);

    /// <summary>The cell's place in the array, or -1 outside.</summary>
    public int IndexOf(Cell cell)
    {
        int column = cell.X - Left, row = cell.Y - Top;
        return (uint)column < (uint)Width && (uint)row < (uint)Height ? (column * Height) + row : -1;
    }

    public CellWindow Offset(Cell by) => this with { Left = Left + by.X, Top = Top + by.Y };

    public bool Overlaps(CellWindow other) =>
        Left < other.Left + other.Width && other.Left < Left + Width && Top < other.Top + other.Height && other.Top < Top + Height;

    /// <summary>A larger window that also holds the cell, with room for its neighbours.</summary>
    public CellWindow Including(Cell cell)
    {
        const int Neighbours = 4;
        int left = Math.Min(Left, cell.X - Neighbours), top = Math.Min(Top, cell.Y - Neighbours);
        int right = Math.Max(Left + Width, cell.X + Neighbours + 1), bottom = Math.Max(Top + Height, cell.Y + Neighbours + 1);
        return new CellWindow(left, top, right - left, bottom - top);
    }
}
