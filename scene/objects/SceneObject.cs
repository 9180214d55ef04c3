namespace Scene.Objects;

/// <summary>A named node of the tree. What it is and does comes from its components.</summary>
public sealed class SceneObject
{
    private readonly List<Component> _components = [];
    private readonly List<SceneObject> _children = [];
    private int _instanceId;

    internal SceneObject(World world, string name, SceneObject? parent, bool isActive)
    {
        World = world;
        Name = name;
        Transform = new Transform(this);
        IsActive = isActive;
        Parent = parent;
        Siblings.Add(this);
        IsActiveInHierarchy = isActive && parent?.IsActiveInHierarchy != false;
        Transform.MarkStale();
    }

    public World World { get; }

    /// <summary>By this number <see cref="World.Find"/> knows the object, for those who may only speak of it.</summary>
    public int InstanceId => _instanceId != 0 ? _instanceId : _instanceId = World.Number(this);

    public string Name { get; set; }

    public Transform Transform { get; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    public bool IsDestroyed { get; private set; }

    public bool IsActive { get; private set; }

    public bool IsActiveInHierarchy { get; private set; }

    /// <summary>Cameras and queries choose by it.</summary>
    public string Layer { get; set; } = Layers.Default;

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            Siblings.Remove(this);
            Siblings.Insert(Math.Clamp(value, 0, Siblings.Count), this);
            World.HierarchyVersion++;
        }
    }

    /// <summary>Makes it once more, if it comes from a view.</summary>
    internal Func<SceneObject?, SceneObject>? Maker { get; set; }

    /// <summary>What it stands in line with, itself included.</summary>
    private List<SceneObject> Siblings => Parent?._children ?? World.RootList;

    public SceneObject CreateChild(string name, bool isActive = true) => World.Create(name, this, isActive);

    /// <summary>One more as its view describes it, without what has happened to this one since.</summary>
    public SceneObject Copy(SceneObject? parent) =>
        Maker?.Invoke(parent) ?? throw new InvalidOperationException($"'{Name}' comes from no view.");

    public T AddComponent<T>()
        where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    public void Add(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        World.HierarchyVersion++;
        component.Refresh();
    }

    /// <summary>The first component that is a <typeparamref name="T"/>, which may be an interface.</summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T { } found && !component.IsDestroyed)
            {
                return found;
            }
        }

        return null;
    }

    public IEnumerable<T> GetComponents<T>()
        where T : class => _components.Where(component => !component.IsDestroyed).OfType<T>();

    /// <summary>Looks here first, then at the children, depth first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class => GetComponentsInChildren<T>(includeInactive).FirstOrDefault();

    public IEnumerable<T> GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class => Descend(includeInactive).SelectMany(descendant => descendant.GetComponents<T>());

    /// <summary>Looks here first, then upwards.</summary>
    public T? GetComponentInParent<T>()
        where T : class
    {
        for (var current = this; current is not null; current = current.Parent)
        {
            if (current.GetComponent<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Whether it is that object or stands somewhere below it.</summary>
    public bool IsInside(SceneObject other) => this == other || Parent?.IsInside(other) == true;

    /// <summary>The first descendant of that name, depth first.</summary>
    public SceneObject? Find(string name) =>
        Descend(includeInactive: true).FirstOrDefault(descendant => descendant != this && descendant.Name == name);

    /// <summary>This object and everything below it, depth first.</summary>
    public IEnumerable<SceneObject> Descend(bool includeInactive)
    {
        if (!includeInactive && !IsActiveInHierarchy)
        {
            yield break;
        }

        yield return this;
        for (var i = 0; i < _children.Count; i++)
        {
            foreach (var descendant in _children[i].Descend(includeInactive))
            {
                yield return descendant;
            }
        }
    }

    public void SetActive(bool isActive)
    {
        if (IsActive != isActive)
        {
            IsActive = isActive;
            RefreshActive();
        }
    }

    /// <summary>Puts it and everything below it on a layer.</summary>
    public void SetLayer(string layer)
    {
        Layer = layer;
        _children.ForEach(child => child.SetLayer(layer));
    }

    /// <param name="parent">The new parent, or none for the root of the world.</param>
    /// <param name="keepWorldPose">Whether the object stays where it is, or takes its place relative to the new parent.</param>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (parent == Parent)
        {
            return;
        }

        if (parent?.IsInside(this) == true)
        {
            throw new InvalidOperationException($"'{Name}' cannot become its own descendant.");
        }

        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.LossyScale);
        Siblings.Remove(this);
        Parent = parent;
        Siblings.Add(this);
        World.HierarchyVersion++;
        Transform.MarkStale();
        if (keepWorldPose)
        {
            var outer = parent?.Transform.LossyScale ?? System.Numerics.Vector3.One;
            Transform.LocalScale = new(Divide(scale.X, outer.X), Divide(scale.Y, outer.Y), Divide(scale.Z, outer.Z));
            Transform.Rotation = rotation;
            Transform.Position = position;
        }

        RefreshActive();
    }

    /// <summary>Counts as missing from now on; it is taken apart at the end of the step.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
        {
            MarkDestroyed();
            World.FinishLater(this);
        }
    }

    public override string ToString() => Name;

    internal void Remove(Component component)
    {
        _components.Remove(component);
        World.HierarchyVersion++;
    }

    /// <summary>Takes the object apart: children first, so that a parent's last hook finds nothing half alive.</summary>
    internal void Finish()
    {
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            _children[i].Finish();
        }

        // Also of what was added after the object was destroyed: it would run on for ever.
        IsDestroyed = true;
        foreach (var component in _components.ToArray())
        {
            component.MarkDestroyed();
            component.Finish();
        }

        Siblings.Remove(this);
        World.Forget(_instanceId);
        World.HierarchyVersion++;
    }

    private static float Divide(float value, float by) => by == 0f ? value : value / by;

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        _components.ForEach(component => component.MarkDestroyed());
        _children.ForEach(child => child.MarkDestroyed());
    }

    private void RefreshActive()
    {
        var isActive = IsActive && Parent?.IsActiveInHierarchy != false;
        if (isActive == IsActiveInHierarchy)
        {
            return;
        }

        IsActiveInHierarchy = isActive;
        World.HierarchyVersion++;

        // By index: a hook may add components and children while we walk.
        for (var i = 0; i < _components.Count; i++)
        {
            _components[i].Refresh();
        }

        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].RefreshActive();
        }
    }
}
