using System.Numerics;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Layout;

/// <summary>
/// The window as the game knows it, and everything that lies on it, in the order in which it is drawn. The order is kept until the
/// tree changes; places are brought up to date once a step.
/// </summary>
public sealed class Screen
{
    private readonly World _world;
    private readonly List<Node> _nodes = [];
    private readonly List<Entry> _entries = [];
    private readonly List<DrawItem> _items = [];
    private readonly List<int> _itemNodes = [];
    private int _hierarchyVersion = -1;
    private int _sortedVersion = -1;

    internal Screen(World world) => _world = world;

    /// <summary>The window changed its size.</summary>
    public event Action? Resized;

    /// <summary>In pixels.</summary>
    public Vector2 Size { get; private set; } = CanvasScaler.Reference;

    /// <summary>What to draw, first things first. It changes only inside a step.</summary>
    public IReadOnlyList<DrawItem> Items => _items;

    internal int OrderVersion { get; set; }

    /// <summary>The version of the tree that <see cref="Items"/> show.</summary>
    internal int ShownVersion { get; private set; }

    public void Resize(int width, int height)
    {
        var size = new Vector2(Math.Max(width, 1), Math.Max(height, 1));
        if (size == Size)
        {
            return;
        }

        Size = size;
        foreach (var canvas in _world.All<Canvas>())
        {
            canvas.FitToScreen();
        }

        Resized?.Invoke();
    }

    /// <summary>The topmost graphic at a point of the screen (pixels, y upwards) that catches touches.</summary>
    public Graphic? Hit(Vector2 screenPoint)
    {
        var point = new Vector2(screenPoint.X, Size.Y - screenPoint.Y);
        for (var i = _items.Count - 1; i >= 0; i--)
        {
            var item = _items[i];
            if (item.Graphic.CatchesTouches && _nodes[_itemNodes[i]].BlocksTouches && item.Graphic.IsAlive()
                && item.Graphic.SceneObject.IsActiveInHierarchy && item.Clip?.Contains(point) != false && Covers(item, point))
            {
                return item.Graphic;
            }
        }

        return null;
    }

    /// <summary>Brings order and places up to date, from the roots down.</summary>
    internal void Resolve()
    {
        if (_hierarchyVersion != _world.HierarchyVersion || _sortedVersion != OrderVersion)
        {
            _hierarchyVersion = _world.HierarchyVersion;
            _sortedVersion = OrderVersion;
            Collect();
        }

        for (var i = 0; i < _nodes.Count; i++)
        {
            var node = _nodes[i];
            node.Rect.Resolve(node.Parent < 0 ? null : _nodes[node.Parent].Rect);
        }
    }

    internal void UpdateItems()
    {
        for (var i = 0; i < _nodes.Count; i++)
        {
            Inherit(_nodes[i], _nodes[i].Parent < 0 ? null : _nodes[_nodes[i].Parent]);
        }

        ShownVersion = _hierarchyVersion;
        _items.Clear();
        _itemNodes.Clear();
        foreach (var entry in _entries)
        {
            var node = _nodes[entry.Node];
            var alpha = node.Alpha * entry.Graphic.Color.A;
            if (entry.Graphic.IsEnabled && (alpha > 0f || entry.Graphic.CatchesTouches) && node.IsShown && node.Clip is not { Width: <= 0f } and not { Height: <= 0f })
            {
                _items.Add(Item(entry.Graphic, node));
                _itemNodes.Add(entry.Node);
            }
        }
    }

    private static bool Covers(in DrawItem item, Vector2 point)
    {
        var offset = point - item.Center;
        if (item.Angle != 0f)
        {
            offset = Vector2.Transform(offset, Matrix3x2.CreateRotation(-float.DegreesToRadians(item.Angle)));
        }

        var half = (Vector2.Abs(item.PixelSize) / 2f) + (item.Graphic.TouchMargin * Vector2.Abs(item.Scale));
        return MathF.Abs(offset.X) <= half.X && MathF.Abs(offset.Y) <= half.Y;
    }

    private void Collect()
    {
        _nodes.Clear();
        _entries.Clear();
        var roots = _world.Roots;
        for (var i = 0; i < roots.Count; i++)
        {
            CollectBelow(roots[i], parent: -1, canvas: null);
        }

        // Stable, so that canvases of the same order keep the order of the tree.
        var sorted = _entries.OrderBy(entry => entry.Order).ToArray();
        _entries.Clear();
        _entries.AddRange(sorted);
    }

    private void CollectBelow(SceneObject sceneObject, int parent, Canvas? canvas)
    {
        if (!sceneObject.IsActive || sceneObject.IsDestroyed)
        {
            return;
        }

        if (sceneObject.GetComponent<RectTransform>() is { } rect)
        {
            if (sceneObject.GetComponent<Canvas>() is { } own)
            {
                own.FitToScreen();
                canvas = canvas is null || own.OverridesSorting ? own : canvas;
            }

            if (canvas is not null)
            {
                _nodes.Add(new Node(rect, parent));
                parent = _nodes.Count - 1;
                CollectGraphics(sceneObject, parent, canvas.Order);
            }
        }

        var children = sceneObject.Children;
        for (var i = 0; i < children.Count; i++)
        {
            CollectBelow(children[i], parent, canvas);
        }
    }

    private void CollectGraphics(SceneObject sceneObject, int node, int order)
    {
        var children = 17;
        foreach (var child in sceneObject.Children)
        {
            children = child is { IsActive: true, IsDestroyed: false } ? HashCode.Combine(children, child) : children;
        }

        foreach (var component in sceneObject.Components)
        {
            switch (component)
            {
                case Graphic { IsDestroyed: false } graphic:
                    _entries.Add(new Entry(graphic, node, order));
                    break;
                case LayoutGroup group when group.ArrangedChildren != children:
                    group.ArrangedChildren = children;
                    _world.Layout.Mark(group);
                    break;
            }
        }
    }

    private void Inherit(Node node, Node? parent)
    {
        var group = node.Group is { IsEnabled: true, IsDestroyed: false } ? node.Group : null;
        var outer = group?.IgnoresParents == true ? null : parent;
        node.Alpha = (outer?.Alpha ?? 1f) * (group?.Alpha ?? 1f);
        node.BlocksTouches = outer?.BlocksTouches != false && group?.BlocksTouches != false;
        node.IsShown = parent?.IsShown != false && node.Canvas is not { IsEnabled: false };
        node.Clip = parent?.Clip;
        node.CanvasScale = node.Parent < 0 || parent is null ? node.Canvas?.Scale ?? 1f : parent.CanvasScale;
        if (node.Mask is { IsEnabled: true, IsDestroyed: false } mask)
        {
            var clip = ClipOf(node, mask);
            node.Clip = node.Clip?.Intersect(clip) ?? clip;
        }
    }

    private Rect ClipOf(Node node, Mask mask)
    {
        var rect = node.Rect.Area;
        var scale = node.Rect.Transform.LossyScale * node.CanvasScale;
        var pivot = node.Rect.Transform.Position * node.CanvasScale;
        var left = pivot.X + ((rect.X - mask.Overhang.Left) * scale.X);
        var top = Size.Y - pivot.Y - ((rect.Top + mask.Overhang.Top) * scale.Y);
        return new Rect(left, top, (rect.Width + mask.Overhang.Width) * scale.X, (rect.Height + mask.Overhang.Height) * scale.Y);
    }

    private DrawItem Item(Graphic graphic, Node node)
    {
        var transform = node.Rect.Transform;
        var (position, rotation, scale) = (transform.Position, transform.Rotation, transform.LossyScale);
        var rect = node.Rect.Area;
        var middle = rect.Center * new Vector2(scale.X, scale.Y);
        var angle = 0f;
        if (!rotation.IsIdentity)
        {
            var radians = 2f * MathF.Atan2(rotation.Z, rotation.W);
            angle = -float.RadiansToDegrees(radians);
            middle = Vector2.Transform(middle, Matrix3x2.CreateRotation(radians));
        }

        var center = new Vector2(position.X + middle.X, position.Y + middle.Y) * node.CanvasScale;
        return new DrawItem(
            graphic,
            new Vector2(center.X, Size.Y - center.Y),
            rect.Size,
            new Vector2(scale.X, scale.Y) * node.CanvasScale,
            angle,
            node.Alpha,
            node.Clip);
    }

    private readonly record struct Entry(Graphic Graphic, int Node, int Order);

    private sealed class Node(RectTransform rect, int parent)
    {
        public RectTransform Rect { get; } = rect;

        public int Parent { get; } = parent;

        public CanvasGroup? Group { get; } = rect.SceneObject.GetComponent<CanvasGroup>();

        public Mask? Mask { get; } = rect.SceneObject.GetComponent<Mask>();

        public Canvas? Canvas { get; } = rect.SceneObject.GetComponent<Canvas>();

        public float Alpha { get; set; }

        public bool BlocksTouches { get; set; }

        public bool IsShown { get; set; }

        public Rect? Clip { get; set; }

        public float CanvasScale { get; set; }
    }
}
