using Scene.Objects;
using Scene.Widgets;

namespace Scene.Layout;

/// <summary>
/// All rectangles that lie on a canvas, parents first, and all graphics in the order in which they are drawn.
/// Kept until the tree changes.
/// </summary>
internal sealed class ScreenTree(World world)
{
    private readonly List<ScreenNode> _nodes = [];
    private readonly List<Entry> _graphics = [];
    private int _orderVersion = -1;

    public IReadOnlyList<ScreenNode> Nodes => _nodes;

    public IReadOnlyList<Entry> Graphics => _graphics;

    /// <summary>The version of the world's tree that this one shows.</summary>
    public int Version { get; private set; } = -1;

    public void Refresh(int orderVersion)
    {
        if (Version == world.HierarchyVersion && _orderVersion == orderVersion)
        {
            return;
        }

        (Version, _orderVersion) = (world.HierarchyVersion, orderVersion);
        _nodes.Clear();
        _graphics.Clear();
        var roots = world.Roots;
        for (var i = 0; i < roots.Count; i++)
        {
            Collect(roots[i], parent: null, canvas: null);
        }

        Sort();
    }

    private void Collect(SceneObject sceneObject, ScreenNode? parent, Canvas? canvas)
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
                rect.Node.Attach(parent);
                parent = rect.Node;
                _nodes.Add(parent);
                CollectComponents(sceneObject, parent, canvas.Order);
            }
        }

        // In a row, the line around the one with the focus lies over its neighbours.
        var isRow = sceneObject.GetComponent<LayoutGroup>() is not null;
        SceneObject? chosen = null;
        var children = sceneObject.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (isRow && children[i].GetComponent<Selectable>()?.ShowsFocus == true)
            {
                chosen = children[i];
            }
            else
            {
                Collect(children[i], parent, canvas);
            }
        }

        if (chosen is not null)
        {
            Collect(chosen, parent, canvas);
        }
    }

    private void CollectComponents(SceneObject sceneObject, ScreenNode node, int order)
    {
        var components = sceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case Graphic { IsDestroyed: false } graphic:
                    _graphics.Add(new Entry(graphic, node, order));
                    break;
                case LayoutGroup group:
                    group.NoticeChildren();
                    break;
            }
        }
    }

    /// <summary>By canvas. Those of the same order keep the order of the tree, and mostly there is nothing to move.</summary>
    private void Sort()
    {
        for (var i = 1; i < _graphics.Count; i++)
        {
            var entry = _graphics[i];
            var place = i;
            for (; place > 0 && _graphics[place - 1].Order > entry.Order; place--)
            {
                _graphics[place] = _graphics[place - 1];
            }

            _graphics[place] = entry;
        }
    }

    internal readonly record struct Entry(Graphic Graphic, ScreenNode Node, int Order);
}
