using Scene.Objects;
using Scene.Views;

namespace Client.Core;

/// <summary>A view that waits for its module.</summary>
public interface ISceneBehaviour
{
    bool IsInitialized { get; }

    /// <summary>Whether this module is of the kind that the view works with.</summary>
    bool Suits(IModule module);

    void Initialize(IModule module);
}

public static class SceneBehaviourExtensions
{
    /// <summary>Binds every view on an object and below it that works with this module.</summary>
    public static void Bind(this SceneObject root, IModule module)
    {
        foreach (var view in root.GetComponentsInChildren<ISceneBehaviour>(includeInactive: true).ToArray())
        {
            if (view.Suits(module))
            {
                view.Initialize(module);
            }
        }
    }
}

/// <summary>
/// A view of one module. It hears the module's bus, talks to it through <typeparamref name="TModule"/>, and lives from
/// <see cref="ManagedAwake"/> on, which runs when the module binds it.
/// </summary>
public abstract class BaseSceneBehaviour<TModule> : Component, ISceneBehaviour
    where TModule : class
{
    protected IModule _genericModule = null!;
    protected TModule _module = null!;
    protected Broadcaster _broadcaster = null!;
    private Action? _removeSubscribedEvents;

    public bool IsInitialized { get; private set; }

    /// <summary>Below a hidden part, a view hears its module before it wakes up.</summary>
    protected override bool NeedsEnd => IsInitialized || base.NeedsEnd;

    public bool Suits(IModule module) => module is TModule;

    public void Initialize(IModule module)
    {
        // Switched on for a moment, so that all components of a hidden view are awake before they are used.
        if (!SceneObject.IsActive)
        {
            SceneObject.SetActive(true);
            SceneObject.SetActive(false);
        }

        if (IsInitialized)
        {
            return;
        }

        _module = (TModule)module;
        _broadcaster = module.Broadcaster;
        _genericModule = module;
        IsInitialized = true;
        ManagedAwake();
        ManagedStart();
    }

    /// <summary>Listens on the module's bus until the view is destroyed.</summary>
    public void SubscribeToEvent<TEvent>(Action<TEvent> listener)
    {
        var ear = new Ear<TEvent>(this, listener);
        _broadcaster.Add<TEvent>(ear.Hear);
        _removeSubscribedEvents += () => _broadcaster.Remove<TEvent>(ear.Hear);
    }

    /// <summary>Leaves its module until it is bound again: for views that wait in a pool.</summary>
    protected void Unbind()
    {
        UnsubscribeFromEvents();
        IsInitialized = false;
    }

    public void UnsubscribeFromEvents()
    {
        _removeSubscribedEvents?.Invoke();
        _removeSubscribedEvents = null;
    }

    /// <summary>One more copy of a pattern, such as the row of a list, with the same module.</summary>
    protected TItem Add<TItem>(ViewItem pattern)
        where TItem : Component, ISceneBehaviour
    {
        var item = pattern.Create<TItem>();
        item.SceneObject.Bind(_genericModule);
        return item;
    }

    protected virtual void ManagedAwake()
    {
    }

    protected virtual void ManagedStart()
    {
    }

    /// <summary>Runs at the end of a view that was bound.</summary>
    protected virtual void ManagedCleanup()
    {
    }

    /// <summary>Runs at the end of every view.</summary>
    protected virtual void ManagedOnDestroy()
    {
    }

    protected sealed override void OnDestroy()
    {
        try
        {
            if (IsInitialized)
            {
                UnsubscribeFromEvents();
                ManagedCleanup();
            }
        }
        finally
        {
            IsInitialized = false;
            ManagedOnDestroy();
        }
    }

    private sealed class Ear<TEvent>(Component view, Action<TEvent> listener) : IListenerOf
    {
        public object Owner => view;

        // Destroyed views are there until the end of the step.
        public void Hear(TEvent message)
        {
            if (view.IsAlive())
            {
                listener(message);
            }
        }
    }
}

/// <summary>A view that stands in a scene by itself and finds its module when it wakes up.</summary>
/// <typeparam name="TModule">What the view works with.</typeparam>
/// <typeparam name="TInterface">The interface under which the module is registered.</typeparam>
public abstract class BaseSelfInjectedSceneBehaviour<TModule, TInterface> : BaseSceneBehaviour<TModule>
    where TModule : class
    where TInterface : class
{
    protected override void Awake() => InitGB();

    /// <returns>Whether there is a client. Without one, as in the gallery of single views, the view only shows its samples.</returns>
    protected bool InitGB()
    {
        if (!IsInitialized && BaseClient.Instance is { } client)
        {
            Initialize((IModule)client.Modules.Get<TInterface>());
        }

        return IsInitialized;
    }
}

/// <summary>A view that belongs to one athlete on the pitch.</summary>
public abstract class AthleteBehaviour<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    public abstract string AthleteId { get; }

    /// <summary>Listens to what is said of this athlete.</summary>
    protected void SubscribeToOwn<TEvent>(Func<TEvent, string?> athleteOf, Action<TEvent> listener) => SubscribeToEvent<TEvent>(e =>
    {
        if (athleteOf(e) == AthleteId)
        {
            listener(e);
        }
    });
}
