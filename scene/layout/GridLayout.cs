using System.Numerics;

namespace Scene.Layout;

/// <summary>Cells of one size, row by row. A last row that is not full is aligned as all are: it may stand in the middle.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100f);

    public Vector2 Gap { get; set => Set(ref field, value); }

    /// <summary>How many stand in a row; 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    public override float Measure(Axis axis)
    {
        var count = CollectItems().Count;
        if (axis == Axis.Horizontal)
        {
            // As many as fit would depend on the answer: such a grid asks for one row.
            return Padding.Width + Extent(Columns > 0 ? Math.Min(Columns, count) : count, CellSize.X, Gap.X);
        }

        var columns = ColumnsNow(count);
        return Padding.Height + Extent((count + columns - 1) / columns, CellSize.Y, Gap.Y);
    }

    public override void Arrange(Axis axis)
    {
        var items = CollectItems();
        var columns = ColumnsNow(items.Count);
        var rows = (items.Count + columns - 1) / columns;
        var isHorizontal = axis == Axis.Horizontal;
        var (cell, gap) = isHorizontal ? (CellSize.X, Gap.X) : (CellSize.Y, Gap.Y);
        var room = isHorizontal ? Area.Size.X - Padding.Width : Area.Size.Y - Padding.Height;
        var start = isHorizontal ? Padding.Left : Padding.Top + ((room - Extent(rows, cell, gap)) * (1f - Align.Y));
        for (var i = 0; i < items.Count; i++)
        {
            var (row, column) = (i / columns, i % columns);
            var inRow = Math.Min(columns, items.Count - (row * columns));
            var place = isHorizontal ? ((room - Extent(inRow, cell, gap)) * Align.X) + (column * (cell + gap)) : row * (cell + gap);
            Place(items[i], axis, start + place, cell);
        }
    }

    private static float Extent(int count, float cell, float gap) => count <= 0 ? 0f : (count * cell) + ((count - 1) * gap);

    private int ColumnsNow(int count)
    {
        if (Columns > 0)
        {
            return Columns;
        }

        var fitting = (int)((Area.Size.X - Padding.Width + Gap.X + 0.01f) / Math.Max(CellSize.X + Gap.X, 1f));
        return Math.Clamp(fitting, 1, Math.Max(count, 1));
    }
}
