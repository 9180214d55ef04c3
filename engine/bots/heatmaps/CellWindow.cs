namespace Engine.Bots.Heatmaps;

/// <summary>The rectangle of cells for which a map has room in its array.</summary>
internal readonly record struct CellWindow(int Left, int Top, int Width, int Height)
{
    /// <summary>The board of 56 by 27 tiles, with the one column and row more that whole-board maps reach.</summary>
    public static readonly CellWindow Board = new(0, 0, 57, 28);

    public int Size => Width * Height;

    /// <summary>The cell's place in the array, or -1 outside.</summary>
    public int IndexOf(Vector2 cell)
    {
        int column = (int)cell.X - Left, row = (int)cell.Y - Top;
        return (uint)column < (uint)Width && (uint)row < (uint)Height ? (column * Height) + row : -1;
    }

    public CellWindow Offset(Vector2 by) => this with { Left = Left + (int)MathF.Floor(by.X), Top = Top + (int)MathF.Floor(by.Y) };

    /// <summary>A larger window that also holds the cell, with room for its neighbours.</summary>
    public CellWindow Including(Vector2 cell)
    {
        const int Neighbours = 4;
        int x = (int)cell.X, y = (int)cell.Y;
        int left = Math.Min(Left, x - Neighbours), top = Math.Min(Top, y - Neighbours);
        int right = Math.Max(Left + Width, x + Neighbours + 1), bottom = Math.Max(Top + Height, y + Neighbours + 1);
        return new CellWindow(left, top, right - left, bottom - top);
    }
}
