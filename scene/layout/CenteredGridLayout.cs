using System.Numerics;

namespace Scene.Layout;

/// <summary>Cells of one size, line by line. A last line that is not full is aligned as all are: it may stand in the middle.</summary>
public sealed class CenteredGridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100f);

    public Vector2 Gap { get; set => Set(ref field, value); }

    /// <summary>How many stand in a row; 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>How many rows there are, where it is not the columns that are counted.</summary>
    public int Rows { get; set => Set(ref field, value); }

    /// <summary>The corner of the first cell: 0, 0 is lower left, 1, 1 upper right.</summary>
    public Vector2 From { get; set => Set(ref field, value); } = new(0f, 1f);

    /// <summary>Whether the lines are rows or columns.</summary>
    public Axis Direction { get; set => Set(ref field, value); } = Axis.Horizontal;

    public override float Measure(Axis axis)
    {
        var count = CollectItems().Count;
        if (axis == Axis.Horizontal)
        {
            // As many as fit would depend on the answer: such a grid asks for one row.
            var columns = Columns > 0 || Rows > 0 ? Math.Min(ColumnsNow(count), count) : count;
            return Padding.Width + Extent(columns, CellSize.X, Gap.X);
        }

        return Padding.Height + Extent(Math.Min(RowsNow(count), count), CellSize.Y, Gap.Y);
    }

    public override void Arrange(Axis axis)
    {
        var items = CollectItems();
        var isHorizontal = axis == Axis.Horizontal;
        var (cell, gap) = isHorizontal ? (CellSize.X, Gap.X) : (CellSize.Y, Gap.Y);
        var room = isHorizontal ? Area.Size.X - Padding.Width : Area.Size.Y - Padding.Height;
        var (start, align) = isHorizontal ? (Padding.Left, Align.X) : (Padding.Top, 1f - Align.Y);
        var isReversed = isHorizontal ? From.X > 0f : From.Y < 1f;
        var inLine = Direction == Axis.Horizontal ? ColumnsNow(items.Count) : RowsNow(items.Count);
        var lines = Divide(items.Count, inLine);
        for (var i = 0; i < items.Count; i++)
        {
            var (line, place) = (i / inLine, i % inLine);
            var (index, count) = axis == Direction ? (place, Math.Min(inLine, items.Count - (line * inLine))) : (line, lines);

            // Counted from the other side of a full line, also in the last one.
            index = isReversed ? (axis == Direction ? Math.Min(inLine, items.Count) : lines) - 1 - index : index;
            Place(items[i], axis, start + ((room - Extent(count, cell, gap)) * align) + (index * (cell + gap)), cell);
        }
    }

    private static float Extent(int count, float cell, float gap) => count <= 0 ? 0f : (count * cell) + ((count - 1) * gap);

    private static int Divide(int count, int by) => (count + by - 1) / by;

    private static int Fitting(float room, float cell, float gap) => (int)((room + gap + 0.01f) / Math.Max(cell + gap, 1f));

    private int ColumnsNow(int count)
    {
        if (Columns > 0)
        {
            return Columns;
        }

        var columns = Rows > 0 ? Divide(count, Rows) : Fitting(Area.Size.X - Padding.Width, CellSize.X, Gap.X);
        return Math.Clamp(columns, 1, Math.Max(count, 1));
    }

    private int RowsNow(int count) =>
        Columns == 0 && Rows > 0 ? Rows
        : Columns == 0 && Direction == Axis.Vertical
            ? Math.Clamp(Fitting(Area.Size.Y - Padding.Height, CellSize.Y, Gap.Y), 1, Math.Max(count, 1))
        : Math.Max(Divide(count, ColumnsNow(count)), 1);
}
