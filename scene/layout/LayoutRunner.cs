using Scene.Objects;

namespace Scene.Layout;

/// <summary>Lays out what has changed: once a step, or at once when a caller needs the sizes.</summary>
public sealed class LayoutRunner
{
    // A layout that changes a size that changes a layout: after so many rounds the next step goes on.
    private const int MostRounds = 6;

    private readonly HashSet<RectTransform> _marked = [];
    private readonly HashSet<RectTransform> _tops = [];
    private readonly World _world;
    private bool _isArranging;

    internal LayoutRunner(World world) => _world = world;

    /// <summary>Brings the whole interface up to date now.</summary>
    public void Run()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            _world.Screen.Resolve();
            if (_marked.Count == 0)
            {
                break;
            }

            // The top of a chain of layouts brings those below it along.
            _tops.Clear();
            foreach (var rect in _marked)
            {
                if (rect.IsAlive())
                {
                    _tops.Add(TopOf(rect));
                }
            }

            _marked.Clear();
            foreach (var top in _tops)
            {
                Rebuild(top);
            }
        }

        _world.Screen.UpdateItems();
    }

    /// <summary>Something changed that a layout here or one level up may depend on.</summary>
    internal void Mark(Component component)
    {
        if (!_isArranging && component.SceneObject.GetComponent<RectTransform>() is { } rect
            && (IsLaidOut(component.SceneObject) || (rect.Parent is { } parent && IsLaidOut(parent.SceneObject))))
        {
            _marked.Add(rect);
        }
    }

    /// <summary>The anchors, the pivot or the size were set: neighbours in a layout have to move.</summary>
    internal void ShapeChanged(RectTransform rect)
    {
        if (!_isArranging && rect.Parent is { } parent && IsLaidOut(parent.SceneObject))
        {
            _marked.Add(rect);
        }
    }

    /// <summary>The rectangle came out at another size: what it holds has to be placed anew.</summary>
    internal void SizeChanged(RectTransform rect)
    {
        if (!_isArranging && IsLaidOut(rect.SceneObject))
        {
            _marked.Add(rect);
        }
    }

    private static bool IsLaidOut(SceneObject sceneObject) => sceneObject.GetComponent<ILayoutController>() is not null;

    private static RectTransform TopOf(RectTransform rect)
    {
        var top = rect;
        while (top.Parent is { } parent && IsLaidOut(parent.SceneObject))
        {
            top = parent;
        }

        return top;
    }

    private void Rebuild(RectTransform rect)
    {
        _isArranging = true;
        try
        {
            Arrange(rect, Axis.Horizontal);
            Arrange(rect, Axis.Vertical);
        }
        finally
        {
            _isArranging = false;
        }
    }

    private void Arrange(RectTransform rect, Axis axis)
    {
        if (!rect.SceneObject.IsActive || rect.SceneObject.IsDestroyed)
        {
            return;
        }

        // The own size first, then the places of the children inside it.
        var components = rect.SceneObject.Components;
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is ILayoutController controller
                    && components[i].IsEnabled
                    && pass == (controller is ContentFitter ? 0 : 1))
                {
                    controller.Arrange(axis);
                }
            }
        }

        var children = rect.SceneObject.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].GetComponent<RectTransform>() is { } child)
            {
                Arrange(child, axis);
            }
        }
    }
}
