using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>One object of a view, ready to be made: everything that could be wrong was found when its file was read.</summary>
internal sealed class ViewNode
{
    private readonly List<Action<SceneObject>> _steps = [];
    private readonly List<Action<IReadOnlyDictionary<ViewNode, SceneObject>>> _lastSteps = [];
    private readonly List<ViewNode> _children = [];

    public ViewNode(string name)
    {
        Name = name;
        Inside = this;
    }

    public string Name { get; }

    public bool IsActive { get; set; } = true;

    /// <summary>Whether this is a pattern for copies: it is only made when a copy is asked for.</summary>
    public bool IsItem { get; init; }

    /// <summary>Whether it is only there while samples are shown. A pattern that is a sample, too, then shows itself once.</summary>
    public bool IsSample { get; init; }

    /// <summary>Whether its author named it, so that a behaviour may ask for it.</summary>
    public bool IsPart { get; init; }

    /// <summary>What the file's children are put into, when the element is made of several objects.</summary>
    public ViewNode Inside { get; set; }

    public IReadOnlyList<ViewNode> Children => _children;

    /// <summary>The components that may have parts to bind.</summary>
    public List<Type> Behaviours { get; } = [];

    /// <summary>All components that the object will have.</summary>
    public List<Type> Components { get; } = [];

    public void Do(Action<SceneObject> step) => _steps.Add(step);

    /// <summary>A step for when all objects are there.</summary>
    public void Finish(Action<IReadOnlyDictionary<ViewNode, SceneObject>> step) => _lastSteps.Add(step);

    public void Add<T>(Action<T>? set = null)
        where T : Component, new()
    {
        Components.Add(typeof(T));
        Do(owner =>
        {
            var component = new T();
            owner.Add(component);
            set?.Invoke(component);
        });
    }

    public void AddBehaviour(Type type, IReadOnlyList<Action<Component>> settings)
    {
        Behaviours.Add(type);
        Components.Add(type);
        Do(owner =>
        {
            var component = (Component)Activator.CreateInstance(type)!;
            owner.Add(component);
            foreach (var set in settings)
            {
                set(component);
            }
        });
    }

    public void AddChild(ViewNode child) => _children.Add(child);

    /// <summary>One more object of the same element, with a place of its own.</summary>
    public ViewNode AddBox(string name, Action<RectTransform> place, Action<Shape>? paint = null)
    {
        var box = new ViewNode(name);
        box.Do(owner =>
        {
            var rect = new RectTransform();
            owner.Add(rect);
            place(rect);
        });
        if (paint is not null)
        {
            box.Add(paint);
        }

        AddChild(box);
        return box;
    }

    /// <summary>Makes the object and all below it. The top one is inactive, so that nothing wakes before everything is in place.</summary>
    public SceneObject Make(World world, SceneObject? parent, Dictionary<ViewNode, SceneObject> made)
    {
        var created = MakeTree(world, parent, made, isActive: false);
        FinishTree(made);
        return created;
    }

    /// <summary>
    /// This element, where it has such a component, or the only one below it that has: a named badge stands for the label in it.
    /// </summary>
    public IReadOnlyList<ViewNode> Holders(Type component) =>
        Components.Exists(type => type.IsAssignableTo(component))
            ? [this]
            : [.. _children.Where(child => !child.IsItem && !child.IsSample).SelectMany(child => child.Holders(component))];

    private SceneObject MakeTree(World world, SceneObject? parent, Dictionary<ViewNode, SceneObject> made, bool isActive)
    {
        var created = world.Create(Name, parent, isActive);
        made.Add(this, created);
        foreach (var step in _steps)
        {
            step(created);
        }

        foreach (var child in _children)
        {
            if (child.IsSample ? world.Views.ShowsSamples : !child.IsItem)
            {
                child.MakeTree(world, created, made, child.IsActive);
            }
        }

        return created;
    }

    private void FinishTree(Dictionary<ViewNode, SceneObject> made)
    {
        foreach (var child in _children.Where(made.ContainsKey))
        {
            child.FinishTree(made);
        }

        foreach (var step in _lastSteps)
        {
            step(made);
        }
    }
}
