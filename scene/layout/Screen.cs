using System.Numerics;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Layout;

/// <summary>The window as the game knows it, and everything that lies on it, in the order in which it is drawn.</summary>
public sealed class Screen
{
    private readonly World _world;
    private readonly ScreenTree _tree;
    private readonly List<DrawItem> _items = [];
    private readonly List<ScreenNode> _itemNodes = [];

    internal Screen(World world)
    {
        _world = world;
        _tree = new ScreenTree(world);
    }

    /// <summary>The window changed its size.</summary>
    public event Action? Resized;

    /// <summary>The painter keeps the next picture and then completes the source.</summary>
    public event Action<TaskCompletionSource>? PictureWanted;

    /// <summary>In pixels.</summary>
    public Vector2 Size { get; private set; } = PowerfulCanvasScaler.Reference;

    /// <summary>What to draw, first things first. It changes only inside a step.</summary>
    public IReadOnlyList<DrawItem> Items => _items;

    /// <summary>Counts changes of the canvases' order.</summary>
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

    /// <summary>Ends when what the player sees now is there for a <see cref="KeptPicture"/>; at once where nothing is drawn.</summary>
    public Task KeepPicture()
    {
        var kept = new TaskCompletionSource();
        if (PictureWanted is { } draw)
        {
            draw(kept);
        }
        else
        {
            kept.SetResult();
        }

        return kept.Task;
    }

    /// <summary>
    /// The topmost graphic at a point of the screen (pixels, y upwards) that catches touches. A small control also has what is close by,
    /// unless that belongs to another one. Outside the window nothing can be touched: there, no curtain lies over what is still on its way in.
    /// </summary>
    /// <param name="screenPoint">Where.</param>
    /// <param name="isLook">Whether it is for the eye: that goes through what is transparent, as the lock on a screen is for a moment.</param>
    public Graphic? Hit(Vector2 screenPoint, bool isLook = false)
    {
        var point = new Vector2(screenPoint.X, Size.Y - screenPoint.Y);
        if (Vector2.Clamp(point, Vector2.Zero, Size) != point)
        {
            return null;
        }

        var smallest = TouchArea.Smallest * PowerfulCanvasScaler.Fit(Size);
        TouchArea? closeBy = null;
        for (var i = _items.Count - 1; i >= 0; i--)
        {
            var item = _items[i];
            if (!item.Graphic.CatchesTouches || !_itemNodes[i].BlocksTouches || !item.Graphic.IsAlive()
                || !item.Graphic.SceneObject.IsActiveInHierarchy || item.Clip?.Contains(point) == false
                || (isLook && item.Alpha == 0f))
            {
                continue;
            }

            var control = item.Graphic is TouchArea { IsOfControl: true } area ? area : null;
            if (Covers(item, point, smallest: 0f))
            {
                // A button on a card keeps what is around it; one beside another takes nothing away from that.
                var isFirst = closeBy is null || (control is not null && !closeBy.SceneObject.IsInside(control.SceneObject));
                return isFirst ? item.Graphic : closeBy;
            }

            if (control is not null && closeBy is null && Covers(item, point, smallest))
            {
                closeBy = control;
            }
        }

        return closeBy;
    }

    /// <summary>Whether a touch there ends at that object or at something in it.</summary>
    public bool Touches(SceneObject target, Vector2 screenPoint) => Hit(screenPoint)?.SceneObject.IsInside(target) == true;

    /// <summary>The same for the middle of that object: whether it can be pressed where it is.</summary>
    public bool Touches(SceneObject target) =>
        target.GetComponent<RectTransform>() is { } rect && Touches(target, rect.LocalToScreen(rect.Rect.Center));

    /// <summary>Brings order and places up to date, from the roots down.</summary>
    internal void Resolve()
    {
        _tree.Refresh(OrderVersion);
        var nodes = _tree.Nodes;
        for (var i = 0; i < nodes.Count; i++)
        {
            nodes[i].Rect.Resolve(nodes[i].Parent?.Rect);
        }
    }

    internal void UpdateItems()
    {
        var nodes = _tree.Nodes;
        for (var i = 0; i < nodes.Count; i++)
        {
            nodes[i].Inherit(Size);
        }

        ShownVersion = _tree.Version;
        _items.Clear();
        _itemNodes.Clear();
        var graphics = _tree.Graphics;
        for (var i = 0; i < graphics.Count; i++)
        {
            var (graphic, node, _) = graphics[i];
            if (node.IsShown && graphic.IsEnabled && (node.Alpha * graphic.Color.A > 0f || graphic.CatchesTouches))
            {
                var item = node.Place(graphic, Size);
                _items.Add(item);
                _itemNodes.Add(node);
                if (graphic is FigureView figure && item.IsInSight(Size))
                {
                    figure.MarkSeen();
                }
            }
        }
    }

    private static bool Covers(in DrawItem item, Vector2 point, float smallest)
    {
        var offset = point - item.Center;
        if (item.Angle != 0f)
        {
            offset = Vector2.Transform(offset, Matrix3x2.CreateRotation(-float.DegreesToRadians(item.Angle)));
        }

        var half = Vector2.Max(Vector2.Abs(item.PixelSize), new Vector2(smallest)) / 2f;
        return MathF.Abs(offset.X) <= half.X && MathF.Abs(offset.Y) <= half.Y;
    }
}
