using Scene.Objects;

namespace Scene.Views;

/// <summary>A pattern inside a view, such as the row of a list. Copies stand beside it, in the order in which they are made.</summary>
public sealed class ViewItem
{
    private readonly ViewNode _node;
    private readonly SceneObject _parent;
    private readonly string _file;

    internal ViewItem(ViewNode node, SceneObject parent, string file) => (_node, _parent, _file) = (node, parent, file);

    public SceneObject Create(SceneObject? parent = null) => ViewMaker.Make(_node, _parent.World, parent ?? _parent, _file);

    /// <summary>A copy with its behaviour. Where the pattern is another view, that may have it already.</summary>
    public T Create<T>(SceneObject? parent = null)
        where T : Component
    {
        var missing = _node.Holders(typeof(T)).Count == 0 ? typeof(T) : null;
        return ViewMaker.Make(_node, _parent.World, parent ?? _parent, _file, missing).GetComponentInChildren<T>(includeInactive: true)!;
    }
}
