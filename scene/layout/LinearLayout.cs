namespace Scene.Layout;

/// <summary>A row or a column.</summary>
public sealed class LinearLayout : LayoutGroup
{
    public Axis Direction { get; set => Set(ref field, value); }

    /// <summary>Between two neighbours; below 0 they overlap.</summary>
    public float Gap { get; set => Set(ref field, value); }

    /// <summary>Makes all children as high as the row, or as wide as the column.</summary>
    public bool StretchesAcross { get; set => Set(ref field, value); }

    public bool IsReversed { get; set => Set(ref field, value); }

    public override float Measure(Axis axis)
    {
        var items = CollectItems();
        var (sum, largest) = (0f, 0f);
        for (var i = 0; i < items.Count; i++)
        {
            var size = LayoutMeasure.OfChild(items[i], axis);
            sum += size;
            largest = Math.Max(largest, size);
        }

        var padding = axis == Axis.Horizontal ? Padding.Width : Padding.Height;
        return padding + (axis == Direction ? sum + (Gap * Math.Max(items.Count - 1, 0)) : largest);
    }

    public override void Arrange(Axis axis)
    {
        var items = CollectItems();
        var isHorizontal = axis == Axis.Horizontal;
        var room = (isHorizontal ? Area.Size.X : Area.Size.Y) - (isHorizontal ? Padding.Width : Padding.Height);
        var start = isHorizontal ? Padding.Left : Padding.Top;
        var align = isHorizontal ? Align.X : 1f - Align.Y;
        if (axis == Direction)
        {
            ArrangeAlong(items, axis, start, room, align);
            return;
        }

        for (var i = 0; i < items.Count; i++)
        {
            var size = StretchesAcross ? room : LayoutMeasure.OfChild(items[i], axis);
            Place(items[i], axis, start + ((room - size) * align), size);
        }
    }

    private void ArrangeAlong(IReadOnlyList<RectTransform> items, Axis axis, float start, float room, float align)
    {
        var left = room - (Gap * Math.Max(items.Count - 1, 0));
        var shares = 0f;
        for (var i = 0; i < items.Count; i++)
        {
            var grow = GrowOf(items[i]);
            shares += grow;
            left -= grow > 0f ? 0f : LayoutMeasure.OfChild(items[i], axis);
        }

        var place = start + (shares > 0f ? 0f : left * align);
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[IsReversed ? items.Count - 1 - i : i];
            var grow = GrowOf(item);
            var size = grow > 0f ? Math.Max(left, 0f) * grow / shares : LayoutMeasure.OfChild(item, axis);
            Place(item, axis, place, size);
            place += size + Gap;
        }
    }

    private static float GrowOf(RectTransform item) => item.SceneObject.GetComponent<LayoutElement>()?.Grow ?? 0f;
}
