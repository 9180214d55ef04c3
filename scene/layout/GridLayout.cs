using System.Numerics;

namespace Scene.Layout;

/// <summary>Cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 _cellSize = new(100f);
    private Vector2 _gap;
    private int _columns;

    public Vector2 CellSize
    {
        get => _cellSize;
        set => Set(ref _cellSize, value);
    }

    public Vector2 Gap
    {
        get => _gap;
        set => Set(ref _gap, value);
    }

    /// <summary>How many stand in a row; 0 for as many as fit.</summary>
    public int Columns
    {
        get => _columns;
        set => Set(ref _columns, value);
    }

    public override float Measure(Axis axis)
    {
        var count = CollectItems().Count;
        if (axis == Axis.Horizontal)
        {
            // As many as fit would depend on the answer: such a grid asks for one row.
            return Padding.Width + Extent(_columns > 0 ? Math.Min(_columns, count) : count, _cellSize.X, _gap.X);
        }

        var columns = ColumnsNow(count);
        return Padding.Height + Extent((count + columns - 1) / columns, _cellSize.Y, _gap.Y);
    }

    public override void Arrange(Axis axis)
    {
        var items = CollectItems();
        var columns = ColumnsNow(items.Count);
        var rows = (items.Count + columns - 1) / columns;
        var isHorizontal = axis == Axis.Horizontal;
        var (cell, gap) = isHorizontal ? (_cellSize.X, _gap.X) : (_cellSize.Y, _gap.Y);
        var room = isHorizontal ? Area.Size.X - Padding.Width : Area.Size.Y - Padding.Height;
        var left = room - Extent(isHorizontal ? Math.Min(columns, items.Count) : rows, cell, gap);
        var start = isHorizontal ? Padding.Left + (left * Align.X) : Padding.Top + (left * (1f - Align.Y));
        for (var i = 0; i < items.Count; i++)
        {
            Place(items[i], axis, start + ((isHorizontal ? i % columns : i / columns) * (cell + gap)), cell);
        }
    }

    private static float Extent(int count, float cell, float gap) => count <= 0 ? 0f : (count * cell) + ((count - 1) * gap);

    private int ColumnsNow(int count)
    {
        if (_columns > 0)
        {
            return _columns;
        }

        var fitting = (int)((Area.Size.X - Padding.Width + _gap.X + 0.01f) / Math.Max(_cellSize.X + _gap.X, 1f));
        return Math.Clamp(fitting, 1, Math.Max(count, 1));
    }
}
