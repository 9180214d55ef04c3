using System.Numerics;

namespace Scene.Layout;

/// <summary>Cells of one size, row by row.</summary>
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
        if (Columns > 0)
        {
            return Columns;
        }

        var fitting = (int)((Area.Size.X - Padding.Width + Gap.X + 0.01f) / Math.Max(CellSize.X + Gap.X, 1f));
        return Math.Clamp(fitting, 1, Math.Max(count, 1));
    }
}
