using Scene.Animation;
using Scene.Audio;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Physics;
using Scene.Time;
using Scene.Views;

namespace Scene;

/// <summary>
/// Everything that exists in a running game, and its heartbeat. It needs no window: a painter looks at the tree between two steps.
/// </summary>
public sealed class World
{
    private readonly HookList _updates = new();
    private readonly HookList _lateUpdates = new();
    private readonly Dictionary<Type, IComponentIndex> _indexes = [];
    private readonly Dictionary<int, SceneObject> _numbered = [];
    private readonly List<Component> _running = [];
    private readonly List<Component> _starting = [];
    private readonly List<SceneObject> _finishedObjects = [];
    private readonly List<Component> _finishedComponents = [];
    private int _lastInstanceId;

    public World(SceneClock? clock = null)
    {
        Clock = clock ?? new SceneClock();
        MainThread = new MainThread(failure => Failures.Report("main thread", failure));
        Routines = new RoutineRunner(Time, Failures);
        Tweens = new TweenRunner(this);
        Screen = new Screen(this);
        Layout = new LayoutRunner(this);
        Input = new InputModule(this);
        Audio = new AudioPlayer(this);
        Space = new Space(this);
        Views = new ViewFactory(this);
    }

    public SceneClock Clock { get; }

    public GameTime Time { get; } = new();

    public FailureLog Failures { get; } = new();

    /// <summary>For what is different each time and changes how a match goes on. To see the same again, set one with a seed.</summary>
    public Random Random { get; init; } = Random.Shared;

    public MainThread MainThread { get; }

    public RoutineRunner Routines { get; }

    public TweenRunner Tweens { get; }

    public Screen Screen { get; }

    public LayoutRunner Layout { get; }

    public InputModule Input { get; }

    public AudioPlayer Audio { get; }

    public Space Space { get; }

    public ViewFactory Views { get; }

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Counts changes of the tree, so that those who keep it sorted know when to sort again.</summary>
    public int HierarchyVersion { get; internal set; }

    internal List<SceneObject> RootList { get; } = [];

    public SceneObject Create(string name, SceneObject? parent = null, bool isActive = true)
    {
        HierarchyVersion++;
        return new SceneObject(this, name, parent, isActive);
    }

    /// <summary>The object with that <see cref="SceneObject.InstanceId"/>, as long as it lives.</summary>
    public SceneObject? Find(int instanceId) => _numbered.GetValueOrDefault(instanceId) is { IsDestroyed: false } found ? found : null;

    /// <summary>All running components of a type, in the order in which they were switched on.</summary>
    public IReadOnlyList<T> All<T>()
        where T : class
    {
        if (!_indexes.TryGetValue(typeof(T), out var index))
        {
            index = new ComponentIndex<T>(_running);
            _indexes.Add(typeof(T), index);
        }

        return ((ComponentIndex<T>)index).Items;
    }

    /// <summary>Moves the whole game on by a sixtieth of a second.</summary>
    public void Step() => Invoke(() =>
    {
        Time.Advance();
        MainThread.Pump();
        Clock.Advance(failure => Failures.Report("timer", failure));
        Guard("input", Input.Advance);
        StartNew();
        _updates.Run(Failures, component => component.RunUpdate());
        Routines.Advance(isEndOfStep: false);
        Tweens.Advance();
        MoveAnimators();
        StartNew();
        _lateUpdates.Run(Failures, component => component.RunLateUpdate());
        Audio.Advance();
        Routines.Advance(isEndOfStep: true);
        FinishDestroyed();
        Guard("layout", Layout.Run);
    });

    /// <summary>Takes in what other threads have brought, while all else stands still. What that changes is to be seen.</summary>
    public void Rest() => Invoke(() =>
    {
        MainThread.Pump();
        Guard("layout", Layout.Run);
    });

    /// <summary>Runs something as if it came from inside a step: what it awaits continues on the main thread.</summary>
    public void Invoke(Action action)
    {
        var outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(MainThread);
        try
        {
            action();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outer);
        }
    }

    internal int Number(SceneObject sceneObject)
    {
        _numbered.Add(++_lastInstanceId, sceneObject);
        return _lastInstanceId;
    }

    internal void Forget(int instanceId) => _numbered.Remove(instanceId);

    internal void Register(Component component)
    {
        var hooks = Hooks.Of(component.GetType());
        if (!component.IsStarted)
        {
            _starting.Add(component);
        }

        if (hooks.HasUpdate)
        {
            _updates.Add(component);
        }

        if (hooks.HasLateUpdate)
        {
            _lateUpdates.Add(component);
        }

        _running.Add(component);
        foreach (var index in _indexes.Values)
        {
            index.Add(component);
        }
    }

    internal void Unregister(Component component)
    {
        _updates.Remove(component);
        _lateUpdates.Remove(component);
        _running.Remove(component);
        foreach (var index in _indexes.Values)
        {
            index.Remove(component);
        }
    }

    internal void FinishLater(SceneObject sceneObject) => _finishedObjects.Add(sceneObject);

    internal void FinishLater(Component component) => _finishedComponents.Add(component);

    private void Guard(string owner, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            Failures.Report(owner, failure);
        }
    }

    private void MoveAnimators()
    {
        foreach (var animator in All<Animator>())
        {
            try
            {
                animator.Advance((animator.IsRealTime ? Time.UnscaledDeltaTime : Time.DeltaTime) * animator.Speed);
            }
            catch (Exception failure)
            {
                Failures.Report(animator.Name, failure);
            }
        }
    }

    private void StartNew()
    {
        // By index: a start may bring more to start.
        for (var i = 0; i < _starting.Count; i++)
        {
            _starting[i].RunStart();
        }

        _starting.Clear();
    }

    private void FinishDestroyed()
    {
        // By index: a last hook may destroy something else.
        for (var i = 0; i < _finishedComponents.Count; i++)
        {
            _finishedComponents[i].Finish();
            _finishedComponents[i].SceneObject.Remove(_finishedComponents[i]);
        }

        _finishedComponents.Clear();
        for (var i = 0; i < _finishedObjects.Count; i++)
        {
            _finishedObjects[i].Finish();
        }

        _finishedObjects.Clear();
    }
}
