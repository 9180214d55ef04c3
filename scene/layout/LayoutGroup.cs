using System.Numerics;
using Scene.Objects;

namespace Scene.Layout;

/// <summary>Places its active children. It never moves those whose <see cref="LayoutElement"/> says so.</summary>
public abstract class LayoutGroup : Component, ILayoutController, IMeasured
{
    private readonly List<RectTransform> _items = [];
    private int _knownChildren;

    public Edges Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children stand when there is room left: 0, 0 is lower left, 1, 1 upper right.</summary>
    public Vector2 Align { get; set => Set(ref field, value); } = new(0f, 1f);

    protected RectTransform Area => SceneObject.GetComponent<RectTransform>()
        ?? throw new InvalidOperationException($"'{Name}' has a layout group but no rectangle.");

    public abstract float Measure(Axis axis);

    public abstract void Arrange(Axis axis);

    /// <summary>Asks for a layout when children came, went or changed places.</summary>
    internal void NoticeChildren()
    {
        var now = 17;
        var children = SceneObject.Children;
        for (var i = 0; i < children.Count; i++)
        {
            now = children[i] is { IsActive: true, IsDestroyed: false } child ? HashCode.Combine(now, child) : now;
        }

        if (now != _knownChildren)
        {
            _knownChildren = now;
            World.Layout.Mark(this);
        }
    }

    protected override void OnEnable() => World.Layout.Mark(this);

    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            World.Layout.Mark(this);
        }
    }

    /// <summary>The children that take part, in order. The list is this group's own and is filled anew at each call.</summary>
    protected IReadOnlyList<RectTransform> CollectItems()
    {
        _items.Clear();
        var children = SceneObject.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is { IsActive: true, IsDestroyed: false } child
                && child.GetComponent<RectTransform>() is { } rect
                && child.GetComponent<LayoutElement>() is not { IsIgnored: true })
            {
                _items.Add(rect);
            }
        }

        return _items;
    }

    /// <summary>Hangs a child on the upper left corner, along one axis.</summary>
    /// <param name="item">The child.</param>
    /// <param name="axis">The axis.</param>
    /// <param name="from">The distance of its near edge from the left or the top.</param>
    /// <param name="size">Its new size, or none to keep it.</param>
    protected static void Place(RectTransform item, Axis axis, float from, float? size)
    {
        var isHorizontal = axis == Axis.Horizontal;
        var anchor = isHorizontal ? 0f : 1f;
        item.AnchorMin = isHorizontal ? new Vector2(anchor, item.AnchorMin.Y) : new Vector2(item.AnchorMin.X, anchor);
        item.AnchorMax = isHorizontal ? new Vector2(anchor, item.AnchorMax.Y) : new Vector2(item.AnchorMax.X, anchor);
        if (size is { } wanted)
        {
            item.SizeDelta = isHorizontal ? new Vector2(wanted, item.SizeDelta.Y) : new Vector2(item.SizeDelta.X, wanted);
        }

        var position = item.AnchoredPosition;
        item.AnchoredPosition = isHorizontal
            ? new Vector2(from + (item.SizeDelta.X * item.Pivot.X), position.Y)
            : new Vector2(position.X, -from - (item.SizeDelta.Y * (1f - item.Pivot.Y)));
    }
}
