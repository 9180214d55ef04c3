namespace Scene.Objects;

/// <summary>
/// What an object does. The hooks run in this order: <see cref="Awake"/> when its object is active for the first time,
/// <see cref="OnEnable"/>, <see cref="Start"/> before its first <see cref="Update"/>, and <see cref="OnDestroy"/> at the end.
/// </summary>
public abstract class Component
{
    public SceneObject SceneObject { get; private set; } = null!;

    public World World => SceneObject.World;

    public Transform Transform => SceneObject.Transform;

    public string Name => SceneObject.Name;

    public bool IsDestroyed { get; private set; }

    public bool IsEnabled
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh();
            }
        }
    } = true;

    public bool IsActiveAndEnabled => IsEnabled && !IsDestroyed && SceneObject.IsActiveInHierarchy;

    internal bool IsAwake { get; private set; }

    internal bool IsStarted { get; private set; }

    internal bool IsRunning { get; private set; }

    /// <summary>Whether <see cref="OnDestroy"/> has anything to end: what never woke up usually began nothing.</summary>
    protected virtual bool NeedsEnd => IsAwake;

    /// <summary>Starts a routine that stops with this component's object. Its first stretch runs at once.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => World.Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopAllRoutines() => World.Routines.StopAll(this);

    /// <summary>Removes this component alone; its object stays.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
        {
            MarkDestroyed();
            World.FinishLater(this);
        }
    }

    protected virtual void Awake()
    {
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void Start()
    {
    }

    /// <summary>Once a step. Only a type that overrides it is called at all.</summary>
    protected virtual void Update()
    {
    }

    /// <summary>After animators: for what must see where everything has come to stand.</summary>
    protected virtual void LateUpdate()
    {
    }

    protected virtual void OnDisable()
    {
    }

    protected virtual void OnDestroy()
    {
    }

    internal void Attach(SceneObject owner) => SceneObject = owner;

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Brings the component in line with its object: awake, running or not.</summary>
    internal void Refresh()
    {
        var shouldRun = IsActiveAndEnabled;

        // Waking does not ask whether the component is enabled, only whether its object has ever been active.
        if (!IsAwake && !IsDestroyed && SceneObject.IsActiveInHierarchy)
        {
            IsAwake = true;
            Guard(Awake);
            shouldRun = IsActiveAndEnabled;
        }

        if (shouldRun == IsRunning)
        {
            return;
        }

        IsRunning = shouldRun;
        if (shouldRun)
        {
            World.Register(this);
            Guard(OnEnable);
        }
        else
        {
            World.Unregister(this);
            Guard(OnDisable);
        }
    }

    internal void RunStart()
    {
        if (!IsStarted && IsRunning && !IsDestroyed)
        {
            IsStarted = true;
            Guard(Start);
        }
    }

    internal void RunUpdate() => Update();

    internal void RunLateUpdate() => LateUpdate();

    internal void Finish()
    {
        Refresh();
        World.Routines.StopAll(this);
        if (NeedsEnd)
        {
            Guard(OnDestroy);
        }
    }

    private void Guard(Action hook)
    {
        try
        {
            hook();
        }
        catch (Exception failure)
        {
            World.Failures.Report($"{Name}/{GetType().Name}.{hook.Method.Name}", failure);
        }
    }
}
