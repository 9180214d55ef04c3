using System.Numerics;
using Scene.Layout;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>Reads how a box is painted and how it arranges what it holds.</summary>
internal sealed class BoxReader(Theme theme)
{
    /// <summary>Whether the element arranges its children, and so knows its own size.</summary>
    public static bool HasLayout(ContentElement element) =>
        element.Name is "row" or "column" or "grid";

    public Action<Shape>? ReadShape(ContentElement element)
    {
        var fill = theme.ReadPaint(element, "fill");
        var lip = theme.ReadColor(element, "lipColor") ?? Color.Clear;
        var border = element.Number("border", 0f);
        var borderColor = theme.ReadColor(element, "borderColor") ?? theme.Color("ink");
        var (radius, slant) = (element.Number("radius", 0f), element.Number("lean", element.Flag("slanted") ? Shape.Lean : 0f));
        var (depth, shadow, shine) = (element.Number("lip", 0f), element.Number("shadow", 0f), element.Number("shine", 0f));
        var (split, catches) = (element.Number("split", 0f), element.Flag("touch"));
        if (fill is null && border == 0f)
        {
            return catches ? throw element.Fail("'touch' needs something that is touched: give it a 'fill', or use <touch>.") : null;
        }

        return shape =>
        {
            (shape.Fill, shape.LipColor, shape.Border, shape.BorderColor) = (fill ?? default, lip, border, borderColor);
            (shape.Radius, shape.Slant, shape.Lip, shape.Shadow, shape.Shine) = (radius, slant, depth, shadow, shine);
            (shape.Split, shape.CatchesTouches) = (split, catches);
        };
    }

    public void Read(ContentElement element, ViewNode node)
    {
        if (ReadShape(element) is { } paint)
        {
            node.Add(paint);
        }

        if (element.Flag("clip"))
        {
            node.Add<Mask>();
        }

        if (HasLayout(element))
        {
            ReadLayout(element, node, element.Name);
        }

        if (element.Flag("choice"))
        {
            node.Add<ToggleGroup>();
        }
    }

    public void ReadLayout(ContentElement element, ViewNode node, string layout)
    {
        var padding = Lengths.ReadEdges(element, "padding") ?? default;
        var align = Lengths.ReadCorner(element, "align") ?? new Vector2(layout == "row" ? 0f : 0.5f, layout == "column" ? 1f : 0.5f);
        if (layout == "grid")
        {
            var gaps = Lengths.ReadVector(element, "gap") ?? Vector2.Zero;
            var cell = Lengths.ReadVector(element, "cell") ?? throw element.Fail("A grid needs the size of a 'cell'.");
            var (columns, rows) = ((int)element.Number("columns", 0f), (int)element.Number("rows", 0f));
            var from = Lengths.ReadCorner(element, "from") ?? new Vector2(0f, 1f);
            var lines = element.Flag("down") ? Axis.Vertical : Axis.Horizontal;
            node.Add<CenteredGridLayout>(grid =>
            {
                (grid.Padding, grid.Align, grid.Gap, grid.CellSize) = (padding, align, gaps, cell);
                (grid.Columns, grid.Rows, grid.From, grid.Direction) = (columns, rows, from, lines);
            });
            return;
        }

        var (gap, stretches) = (element.Number("gap", 0f), element.Flag("stretch"));
        node.Add<LinearLayout>(line =>
        {
            (line.Direction, line.Padding, line.Align) = (layout == "row" ? Axis.Horizontal : Axis.Vertical, padding, align);
            (line.Gap, line.StretchesAcross) = (gap, stretches);
        });
    }
}
